/** The summoner's handbook, whose pages are learned in order. Some teach a skill. */
import { SummonerDestinyLO } from '#config/table/player';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { blank, rows } from '../format/TableContent';
import { Item, item } from './codes';
import { range } from './curves';
import { SHOUTS, shoutOf } from './shouts';

/** Pages in one turn of the winding path on the screen. The last page of each turn teaches a skill. */
const PAGES_PER_TURN = 9;
const TURNS = 8;
const gains = [
  [Attr.Atk, 'attack'],
  [Attr.Life, 'heal'],
  [Attr.Defence, 'defence'],
] as const;
/** What a page gives every hero, in ten-thousandths. */
const GAIN = 50;

function page(code: number) {
  const turn = Math.ceil(code / PAGES_PER_TURN) - 1;
  const costs = [item(Item.BookPage, 1 + turn)];
  if (code % PAGES_PER_TURN === 0) {
    const skill = shoutOf(turn % SHOUTS, 1 + Math.floor(turn / SHOUTS));
    return { ...blank(SummonerDestinyLO), code, costs, desSkill: [skill] };
  }
  const [attr, icon] = gains[code % gains.length];
  return {
    ...blank(SummonerDestinyLO),
    code,
    costs,
    baseAttr: [[AttrForm.Team + AttrForm.Share + attr, GAIN]] as const,
    icon,
  };
}

export default [rows(SummonerDestinyLO, range(1, PAGES_PER_TURN * TURNS).map(page))];
