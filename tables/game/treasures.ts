import { ItemLO } from '#config/table/items';
import { ColorType } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { share } from './codes';
import { makeItem } from './makeItem';
import { say } from './say';
import { Way, waysOf } from './ways';

/** Items that can only be sold, with their prices in hundredths of the gold that the seller's stage gives. */
const finds = [
  ['spiral_shell', ColorType.EColorTypeGreen, say('彩纹贝壳', 'Striped Shell'), 100],
  ['ring', ColorType.EColorTypeBlue, say('旧戒指', 'Old Ring'), 200],
  ['crown', ColorType.EColorTypePurple, say('小王冠', 'Little Crown'), 600],
] as const;
const FIRST_TREASURE = 30000801;
const desc = say('商人愿意出价收购', 'Traders will pay for it');

export const treasures = finds.map(([icon, color, name, price], place) =>
  makeItem(FIRST_TREASURE + place, icon, color, name, desc, { sellRewards: [share(price)] }),
);

export default [rows(ItemLO, treasures), waysOf(treasures, Way.Chests)];
