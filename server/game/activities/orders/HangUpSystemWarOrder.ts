import type { HelpRow } from '#config/table/helpRow';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { stagePass } from '../passes';
import { passSteps } from '../passGifts';
import { newcomers } from '../runs';

/** Stages with gifts, closer together where newcomers advance more slowly. */
const stages = [20, 40, 60, 80, 100, 115, 130, 140, 150, 160, 170, 180, 190, 200, 210];
const help: HelpRow[] = [
  [say('通关战令', 'Stage Pass'), 1],
  [
    say(
      '通关指定关卡后可以领取奖励。解锁后，已通关关卡的豪华奖励可以马上领取。',
      'There is a reward every few stages. Unlock the pass to claim the premium rewards of every stage you have passed as well.',
    ),
  ],
];

activity({
  code: ActivityType.HangUpSystemWarOrder,
  shows: {
    title: say('通关战令', 'Stage Pass'),
    icon: 'ticket',
    mood: 'sweet',
    entrance: Entrance.FIX,
    place: 42,
    stage: 40,
  },
  runs: newcomers(4, 31),
  ...stagePass(passSteps(stages), 68, help),
  enrich: (act) => act.take(40),
});
