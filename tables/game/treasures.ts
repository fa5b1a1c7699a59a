import { ItemLO } from '#config/table/items';
import { ColorType } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { gold } from './codes';
import { makeItem } from './makeItem';
import { say } from './say';

/** Finds that are good for nothing but their price. */
const finds = [
  ['spiral_shell', ColorType.EColorTypeGreen, say('彩纹贝壳', 'Striped Shell'), 2000],
  ['ring', ColorType.EColorTypeBlue, say('旧戒指', 'Old Ring'), 6000],
  ['crown', ColorType.EColorTypePurple, say('小王冠', 'Little Crown'), 20000],
] as const;
const FIRST = 30000801;
const desc = say('商人愿意出价收购', 'Traders pay for it');

export const treasures = finds.map(([icon, color, name, price], place) =>
  makeItem(FIRST + place, icon, color, name, desc, { sellRewards: [gold(price)] }),
);

export default [rows(ItemLO, treasures)];
