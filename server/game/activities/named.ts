import './load';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { activities } from './activity';

/** Which of these name no activity: neither by its name, nor by its code, nor all of them. */
export const unknownIn = (names: readonly string[]): string[] =>
  names.filter((name) => {
    const code = Number(name) || ActivityType[name as keyof typeof ActivityType];
    return name !== 'all' && !activities.has(code);
  });
