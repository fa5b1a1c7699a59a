import { DAY, untilNextDay } from '#server/game/days';

const { now } = Date;

/** Milliseconds from the pages' time to that of the servers. */
export const TO_NOON = (untilNextDay(Math.floor(now() / 1000)) - DAY / 2) * 1000;

// In tests it is noon on the servers, as their midnight renews much that a test has just used up.
Date.now = () => now() + TO_NOON;
