import { ActivityImgLO } from '#config/table/activities';
import { ModuleHelpLO, UnlockLO } from '#config/table/guide';
import type { HelpRow } from '#config/table/helpRow';
import { MailLO } from '#config/table/messages';
import { Feature, UnlockType } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { activities, featureOf, type Shows } from '#server/game/activities/activity';
import '#server/game/activities/load';
import { blank, rows } from '../format/TableContent';
import { say } from './say';

const ENTRANCES = [
  Feature.WonderfulActivity,
  Feature.TimeLimitActivity,
  Feature.NormalWonderfulActivity,
  Feature.SpecWonderfulActivity,
];
const ENTRANCE_STAGE = 40;

/** All activities of the server. */
const all = [...activities.values()];

const helpRows = ({ title, help = [] }: Shows): readonly HelpRow[] =>
  typeof help === 'string' ? [[title, 1], [help]] : help;

export default [
  rows(
    ActivityImgLO,
    blank(ActivityImgLO),
    all.map(({ code, shows: { title, icon, mood = 'day', entrance = 0, place = 0 } }) => ({
      id: code,
      img_icon: [`icon/${icon}`],
      img_title: [mood].flat().map((background) => `kit/title_${background}`),
      priority: place,
      inList: Number(entrance > 0),
      entrance,
      des_title: [title],
    })),
  ),
  rows(
    UnlockLO,
    all
      .filter(({ shows }) => shows.stage)
      .map(({ code, shows }) => ({
        id: featureOf(code),
        condition: [UnlockType.HangUpSection, shows.stage],
      })),
  ),
  rows(
    UnlockLO,
    ENTRANCES.map((id) => ({ id, condition: [UnlockType.HangUpSection, ENTRANCE_STAGE] })),
  ),
  rows(
    ModuleHelpLO,
    all
      .filter(({ shows }) => shows.help)
      .map(({ code, shows }) => ({ id: featureOf(code), content: helpRows(shows) })),
  ),
  rows(MailLO, [
    {
      key: MailType.EMailTypeActivityExpiredItemReturn,
      theme: say('活动奖励补发', 'Rewards from a Past Event'),
      content: [
        say('活动', 'The event'),
        say(' 已经结束。这是你还没有领取的奖励。', ' is over. Here are the rewards you had not claimed.'),
      ],
    },
  ]),
];
