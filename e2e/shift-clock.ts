/** Changes the clock of a process or a page. Timers are not affected. */
export function shiftClock(offset: number): void {
  const { now } = Date;
  Date.now = () => now() + offset;
  globalThis.Date = new Proxy(Date, {
    construct: (date, args) => Reflect.construct(date, args.length ? args : [date.now()]),
  });
}

// The platform of a test imports this file before its own code.
const { CLOCK_OFFSET } = process.env;
if (CLOCK_OFFSET) shiftClock(Number(CLOCK_OFFSET));
