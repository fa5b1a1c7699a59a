/** The summoner's handbook: one page after the other, some with a skill for him. */
import { SummonerDestinyLO } from '#config/table/player';
import { Attr } from '#proxy/proto/BattleProto';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { range, SHARE, TEAM } from './curves';
import { SHOUTS, shoutOf } from './shouts';

/** The path winds once in so many pages. The last of each turn teaches a skill. */
const TURN = 9;
const TURNS = 8;
const gains = [
  [Attr.Atk, 'attack'],
  [Attr.Life, 'heal'],
  [Attr.Defence, 'defence'],
] as const;
/** What a page gives every hero, in ten-thousandths. */
const GAIN = 50;

function page(code: number) {
  const turn = Math.ceil(code / TURN) - 1;
  const costs = [item(Item.BookPage, 1 + turn)];
  if (code % TURN === 0) {
    const skill = shoutOf(turn % SHOUTS, 1 + Math.floor(turn / SHOUTS));
    return { ...blank(SummonerDestinyLO), code, costs, desSkill: [skill] };
  }
  const [attr, icon] = gains[code % gains.length];
  return {
    ...blank(SummonerDestinyLO),
    code,
    costs,
    baseAttr: [[TEAM + SHARE + attr, GAIN]] as const,
    icon,
  };
}

export default [rows(SummonerDestinyLO, range(1, TURN * TURNS).map(page))];
