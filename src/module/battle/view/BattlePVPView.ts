import { BattleShellView } from './BattleShellView';

/** Shows a friendly fight. */
export class BattlePVPView extends BattleShellView {}
