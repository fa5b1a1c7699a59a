/** Presents for the host of the live shop. */
import { ItemLO } from '#config/table/items';
import { ColorType } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { makeItem } from './makeItem';
import { say } from './say';
import { Way, waysOf } from './ways';

const FIRST_PRESENT = 30000751;

/** The item code of a present. Places count from 1. */
export const livePresent = (place: number): number => FIRST_PRESENT + place - 1;

const desc = say(
  '送给主播，直播间会换上新的好物',
  'Give it to the host of the live shop to bring in new goods',
);
const presents = [
  ['kiss_mark', ColorType.EColorTypeGreen, say('飞吻', 'Kiss')],
  ['bouquet', ColorType.EColorTypeBlue, say('鲜花', 'Flowers')],
  ['fireworks', ColorType.EColorTypePurple, say('烟花', 'Fireworks')],
  ['racing_car', ColorType.EColorTypeOrange, say('跑车', 'Sports Car')],
  ['rocket', ColorType.EColorTypeRed, say('火箭', 'Rocket')],
] as const;

const items = presents.map(([icon, color, name], place) =>
  makeItem(livePresent(place + 1), icon, color, name, desc),
);

export default [rows(ItemLO, items), waysOf(items, Way.Events)];
