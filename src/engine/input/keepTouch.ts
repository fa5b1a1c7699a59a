import { callWithin, currentTouch } from './TouchDispatcher';

/**
 * Binds a function to the touch that is being dispatched now: for what a tap causes after an animation, a check or an answer.
 * If it turns out to be impossible by then, the player is told, as for any other tap. A later touch that calls the function
 * itself, such as a tap that skips the animation, takes its place.
 */
export function keepTouch<A extends unknown[]>(call: (...args: A) => void): (...args: A) => void {
  const touch = currentTouch();
  return (...args) => callWithin(currentTouch() ?? touch, () => call(...args));
}
