import type { EventTouch } from '#engine/input/EventTouch';
import type { EventSource } from '#runtime/Hearing';

export enum BtnEventType {
  OnTouchStart = 0,
  /** Every release over the button. */
  OnTouchEnd = 1,
  /** Pressed and released inside. */
  OnTouchTap = 2,
  OnTouchReleaseOutSide = 3,
}

/** Values of each event. Buttons with events of their own extend this interface. */
export interface BtnEvents extends Record<BtnEventType, [touch: EventTouch]> {}

/** Any button that can be tapped. */
export type Tappable = EventSource<Pick<BtnEvents, BtnEventType.OnTouchTap>>;
