import { BattleShellView } from './BattleShellView';

/** Shows a past battle. */
export class BattleReplayView extends BattleShellView {}
