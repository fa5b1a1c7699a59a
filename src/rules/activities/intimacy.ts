import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, list, type Read, record, row, whole } from './reading';

const friends = list(
  columns(
    { hero: whole },
    { stages: list(columns({ intimacy: whole }, { gifts })) },
    { presents: list(columns({ thing: row(whole, whole, whole) }, { gain: whole } /* of intimacy */)) },
  ),
);
export type IntimateFriend = Read<typeof friends>[number];

const records = list(record({ id: whole, intimacy: whole, rewardInfo: list(any) }));

/** Claim number of a stage of a hero's intimacy. */
export const stageOf = (hero: number, target: number): number => hero * 10_000 + target;

/** Presents raise a hero's intimacy with the player, whose stages bring rewards. Stages are claimed in their order. */
export const intimacy = activityRule(friends, records, (heroes, known): Due[] =>
  heroes.flatMap(({ hero, stages }) => {
    const { intimacy: reached = 0, rewardInfo = [] } = known.find(({ id }) => id === hero) ?? {};
    return stages
      .slice(rewardInfo.length)
      .filter((stage) => stage.intimacy <= reached)
      .map((stage): Due => [stageOf(hero, stage.intimacy), stage.gifts]);
  }),
);
