import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** Sorts the list in place, by the first key whose values differ. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'orderBy' })
export class OrderByPipe implements PipeTransform {
  transform<T>(list: T[], keys: readonly (keyof T)[]): T[] {
    return list.sort((a, b) => {
      const key = keys.find((candidate) => a[candidate] !== b[candidate]);
      if (key === undefined) return 0;
      return a[key] > b[key] ? 1 : -1;
    });
  }
}
