import { BattleShellView } from './BattleShellView';

/** Shows a battle of the past. */
export class BattleReplayView extends BattleShellView {}
