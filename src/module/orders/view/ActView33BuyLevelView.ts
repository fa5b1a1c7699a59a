import { ActView123BuyLevelView } from './ActView123BuyLevelView';

export class ActView33BuyLevelView extends ActView123BuyLevelView {
  override skinName = 'activity/prefabs/views/ActView33BuyLevelView';
}
