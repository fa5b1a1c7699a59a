import { BattleShellView } from '#module/battle/view/BattleShellView';

/** The screen of the canyon's waves. */
export class CanyonBattleView extends BattleShellView {}
