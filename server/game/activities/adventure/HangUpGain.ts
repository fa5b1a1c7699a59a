import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { enlargePot } from '../../adventure/pot';
import { activity, goodsOf, type Sale } from '../activity';
import { newcomers } from '../runs';

const HOUR = 3600;
/** Permanent extensions of the time for which earnings pile up. The screen of the earnings sells them. */
const offers = [
  { code: 1, yuan: 6, hours: 2 },
  { code: 2, yuan: 12, hours: 4 },
  { code: 3, yuan: 30, hours: 6 },
];

const sales = offers.map(({ code, yuan, hours }): [number, Sale] => [
  code,
  { yuan, most: 1, after: ({ player }, orderDt) => enlargePot(player, hours * HOUR, orderDt) },
]);

activity({
  code: ActivityType.HangUpGain,
  shows: { title: say('离线时长', 'More Earning Time'), icon: 'hourglass-done', stage: 40 },
  runs: newcomers(8, 35),
  config: [],
  content: offers.map(({ code, hours }) => [code, goodsOf(ActivityType.HangUpGain, code), 0, hours * HOUR]),
  tell: (act) => ({ targeted: offers.flatMap(({ code }) => (act.bought(code) ? [[code]] : [])) }),
  sells: Object.fromEntries(sales),
});
