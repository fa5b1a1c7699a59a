import { EntranceTimeLO } from '#config/table/guide';
import { readJson } from '#runtime/readJson';

const WHOLE_WEEK = [1, 2, 3, 4, 5, 6, 7];

/** The weekdays of each period of an entrance, from 1 for Monday to 7 for Sunday. Opening hours are ignored. */
export const openPeriods = (feature: number): (readonly number[])[] =>
  readJson(EntranceTimeLO.get(feature)?.timeConfig).map(([, , days]) => days ?? WHOLE_WEEK);

/** The weekdays on which an entrance is open. */
export const openDays = (feature: number): readonly number[] => openPeriods(feature).flat();
