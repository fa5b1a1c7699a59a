import { ItemLO } from '#config/table/items';
import { ColorType } from '#proxy/proto/CommonProto';
import { rows } from '../format/TableContent';
import { Item } from './codes';
import { makeItem } from './makeItem';
import { say } from './say';
import { Way, waysOf } from './ways';

/** The adventure's earnings bring it while the activity with the jars runs. */
const mallet = makeItem(
  Item.Mallet,
  'hammer',
  ColorType.EColorTypePurple,
  say('小木槌', 'Mallet'),
  say('在秘境里敲开一个罐子', 'Breaks open one jar'),
);

export default [rows(ItemLO, [mallet]), waysOf([mallet], Way.Finds)];
