import { clock } from '#runtime/Clock';

/** Waits for the end of a load, but only for some seconds. The load mustn't fail. */
export function waitAtMost(seconds: number, load: Promise<unknown>): Promise<void> {
  return new Promise((done) => {
    const timer = clock.after(seconds, done);
    void load.then(() => {
      clock.cancel(timer);
      done();
    });
  });
}
