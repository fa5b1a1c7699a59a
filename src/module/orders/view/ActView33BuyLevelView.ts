import { ActView123BuyLevelView } from './ActView123BuyLevelView';

/** Levels of the Arena Pass and the Hunter's Pass for sale. */
export class ActView33BuyLevelView extends ActView123BuyLevelView {
  override skinName = 'activity/prefabs/views/ActView33BuyLevelView';
}
