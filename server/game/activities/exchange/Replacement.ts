import { RuneLO } from '#config/table/gear';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { runeSwap, swapCost } from '#rules/activities/runeSwap';
import { diamonds, gold } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { freeRuneOf, RUNE } from '../../gear/runes';
import { activity } from '../activity';
import { weekly } from '../runs';

/** Price of a swap, by the colour of the rune. */
const prices = [[gold(60_000)], [gold(60_000)], [diamonds(60)]];
const config = [[RUNE, prices.map((price) => [0, price])]];
const parsed = runeSwap.config(config);

activity({
  code: ActivityType.Replacement,
  shows: {
    title: say('女巫的实验室', 'Witch Lab'),
    icon: 'alembic',
    mood: 'night',
    entrance: Entrance.CYCLE,
    place: 3,
    help: say(
      '放入一枚没有穿戴的符文，选择同等级的另一枚，就能换成它。',
      'Put in a rune that nobody is wearing, choose another of the same level, and it turns into that one.',
    ),
  },
  runs: weekly(3),
  rule: runeSwap,
  config: config as never,
  tell: () => ({}),
  operate({ player }, args) {
    const [swap, ...others] = args.list('replacementInfo');
    if (!swap || others.length) return undefined;
    const [placed, wanted] = [freeRuneOf(player, swap.text('uuid')), swap.num('code')];
    const [from, to] = [RuneLO.get(placed), RuneLO.get(wanted)];
    if (!from || !to || placed === wanted || from.level !== to.level) return undefined;
    return {
      costs: [[RUNE, placed, 1], ...swapCost(parsed, from.type)],
      gives: [[RUNE, wanted, 1]],
    };
  },
});
