import { activityRule, type Due } from './activityRule';
import { any, gifts, list, type Read, record, row, whole } from './reading';

const friends = list(
  row(
    whole /* hero */,
    list(row(whole /* intimacy */, gifts)),
    list(row(row(whole, whole, whole) /* the gift */, whole /* what it brings */)),
  ),
);
export type IntimateFriend = Read<typeof friends>[number];

const records = list(record({ id: whole, intimacy: whole, rewardInfo: list(any) }));

/** The number of a stage of a hero's intimacy. */
export const stageOf = (hero: number, target: number): number => hero * 10_000 + target;

/** Gifts make heroes fond of the player, and each stage of that brings something. Stages are claimed in their order. */
export const intimacy = activityRule(friends, records, (heroes, known): Due[] =>
  heroes.flatMap(([hero, stages]) => {
    const { intimacy: reached = 0, rewardInfo = [] } = known.find(({ id }) => id === hero) ?? {};
    return stages
      .slice(rewardInfo.length)
      .filter(([target]) => target <= reached)
      .map(([target, gift]): Due => [stageOf(hero, target), gift]);
  }),
);
