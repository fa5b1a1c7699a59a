import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ListView } from '#framework/view/list/ListView';
import { jumpRuns } from '#rules/activities/skillRuns';
import { JumpViewComp, JumpViewGameState } from '../jump/JumpViewComp';
import { type RunFrame, RunView } from './RunView';

/** Hop!: longer presses let the hero jump further, from block to block. The best run of all is rewarded. */
export class ActView71 extends RunView {
  override skinName = 'activity/prefabs/views/jumpGame/jumpGameView';
  private readonly ui = this.parts({
    LabelScoreH: Label,
    TipsList: ListView,
    game_info: Node,
    BtnStart: GameButton,
    jumpGameView: JumpViewComp,
  });
  protected override readonly rule = jumpRuns;

  protected get frame(): RunFrame {
    return { best: this.ui.LabelScoreH, tips: this.ui.TipsList };
  }

  protected get grade(): number {
    return this.ui.jumpGameView.curScore;
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.BtnStart, this.onStart);
  }

  /** Lays the blocks out, but takes no presses yet. */
  protected layOut(): void {
    const { jumpGameView, game_info } = this.ui;
    if (!this.restartGame()) return;
    jumpGameView.gameType = JumpViewGameState.over;
    jumpGameView.outGame();
    game_info.active = true;
  }

  private onStart(): void {
    if (!this.restartGame()) return;
    this.ui.game_info.active = false;
    this.begin();
  }

  private restartGame(): boolean {
    const part = this.act.read(this.rule);
    if (part) this.ui.jumpGameView.game_start(part.config.game, () => this.report());
    return part !== undefined;
  }
}
