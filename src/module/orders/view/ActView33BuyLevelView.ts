import { ActView123BuyLevelView } from './ActView123BuyLevelView';

/** Sells levels of the Arena Pass and the Hunter's Pass. */
export class ActView33BuyLevelView extends ActView123BuyLevelView {
  override skinName = 'activity/prefabs/views/ActView33BuyLevelView';
}
