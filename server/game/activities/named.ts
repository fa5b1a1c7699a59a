import './load';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { activities } from './activity';

/** Filters out the names and codes of activities, and "all", which stands for each of them. */
export const unknownActivitiesIn = (names: readonly string[]): string[] =>
  names.filter((name) => {
    const code = Number(name) || ActivityType[name as keyof typeof ActivityType];
    return name !== 'all' && !activities.has(code);
  });
