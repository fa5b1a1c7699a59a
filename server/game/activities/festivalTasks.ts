import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { goals } from './goals';

/** Tasks of a festival, in rounds. A day's play completes one. */
export const festivalTasks = goals([
  {
    title: say('招募英雄', 'Summon heroes'),
    deed: TaskDeed.HighGashaponTimes,
    targets: [5, 10, 20, 30],
    gifts: [[item(Item.SummonTicket, 1), diamonds(20)]],
  },
  {
    title: say('敲开水晶', 'Open crystals'),
    deed: TaskDeed.CrystalTowerOpenTowerBox,
    targets: [20, 50, 90, 140],
    gifts: [[share(50, Item.Honey), share(100)]],
  },
  {
    title: say('挑战竞技场', 'Fight in the arena'),
    deed: TaskDeed.ArenaChallengeTimes,
    targets: [2, 4, 7, 10],
    gifts: [[item(Item.Torch, 2), diamonds(20)]],
  },
]);
