import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { bounty } from '#rules/activities/bounty';
import { crystalScore, diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';

const gifts = [
  [share(100), share(50, Item.Honey)],
  [item(Item.SummonTicket, 1), item(Item.Torch, 2)],
  [item(Item.SummonTicket, 3), item(Item.WishStar, 30)],
];
/** Deed to count, goals of a round, and the item shown for it. A week's play completes all rounds of each kind. */
const kinds = [
  [TaskDeed.CrystalTowerGrade, [20, 50, 100], crystalScore(1)],
  [TaskDeed.HighGashaponTimes, [5, 15, 30], item(Item.SummonTicket, 1)],
  [TaskDeed.ConsumeDiamond, [200, 600, 1200], diamonds(1)],
] as const;
const ROUNDS = 5;

const codeOf = (kind: number, place: number) => kind * 10 + place + 1;
const config = [
  kinds.map(([, goals, [type, code]], i) => {
    const tasks = goals.map((goal, place) => [codeOf(i + 1, place), [goal], gifts[place]] as const);
    return [i + 1, tasks, [[type, code]]] as const;
  }),
  0,
  kinds.map(() => ROUNDS),
] as const;

activity({
  code: ActivityType.ConsumerReward,
  shows: {
    title: say('赏金宝藏', 'Bounties'),
    icon: 'money-bag',
    mood: 'dusk',
    entrance: Entrance.CYCLE,
    place: 1,
    help: say(
      '选择一种悬赏后，对应的进度开始累计。选定后不能更改。每轮的奖励全部领取后，下一轮开始。',
      "Choose a bounty to start its count. You can't change it afterwards. The next round begins when you have claimed all rewards.",
    ),
  },
  runs: weekly(2),
  rule: bounty,
  config,
  /** The chosen kind, and the number of its deeds before the choice. */
  keeps: () => ({ kind: 0, before: 0 }),
  tell(act) {
    const { kind, before } = act.own;
    const [deed, goals] = kinds[kind - 1] ?? [];
    if (!deed || !goals) return { consumerRewardType: 0, tasks: [], roundNum: 0, totalGrade: 0 };
    const totalGrade = act.done(deed) - before;
    const taken = goals.map((_, place) => act.taken(codeOf(kind, place)));
    const roundNum = Math.min(...taken);
    const isOver = roundNum >= ROUNDS;
    const inRound = totalGrade - roundNum * Math.max(...goals);
    const tasks = goals.map((goal, place) => ({
      code: codeOf(kind, place),
      key: isOver ? goal : Math.max(0, Math.min(goal, inRound)),
      targeted: isOver || taken[place] > roundNum,
    }));
    return { consumerRewardType: kind, tasks, roundNum, totalGrade };
  },
  operate(act, args) {
    const kind = args.num('id');
    const [deed] = kinds[kind - 1] ?? [];
    if (act.own.kind || !deed) return undefined;
    return { after: () => Object.assign(act.own, { kind, before: act.done(deed) }) };
  },
});
