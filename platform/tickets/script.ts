interface Scripted {
  /** How many times it applies; once by default. */
  readonly times?: number;
}

/** Queue of scenes that tests have set for the next requests. Each applies once, or `times` times. */
export class Script<T extends Scripted> {
  private readonly scenes: T[] = [];

  add(scene: T): void {
    for (let time = 0; time < (scene.times ?? 1); time++) this.scenes.push(scene);
  }

  next(): T | undefined {
    return this.scenes.shift();
  }

  reset(): void {
    this.scenes.length = 0;
  }
}
