/** State shared by all players, mail, and events that happen by the clock. */
export { inTurns } from './inTurns';
export { dropLetters, letterInfo, lettersOf, lettersSeen, mailOf, sendGifts, sendMail } from './mail';
export { DAYS, earlierPeriod, type Period, periodAt, type Timetable, WEEKS } from './periods';
export { shared } from './shared';
export { asTimePasses, atEnd, endedPeriods } from './time';
