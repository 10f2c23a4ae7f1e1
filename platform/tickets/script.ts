interface Scripted {
  /** For how many times; once when it is left out. */
  readonly times?: number;
}

/** What tests want to happen next, each thing once or as often as it says. */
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
