import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';
import { MGFlyBirdMainComponentEvent as Event, MGFlyBirdMainComponent } from '../bird/MGFlyBirdMainComponent';
import { type RunFrame, RunView } from './RunView';

/** Fly, Bird!: the player steers a bird between pairs of trunks. The best run of a day is rewarded. */
export class ActView3071 extends RunView {
  override skinName = 'activity/prefabs/views/3071/ActView3071';
  private readonly ui = this.parts({
    gp_game: MGFlyBirdMainComponent,
    lb_maxScore: Label,
    lb_curGrade: Label,
    btn_begin: CommonButtonComponent,
    tipsList: ListView,
    intro: Node,
  });

  protected get frame(): RunFrame {
    return { best: this.ui.lb_maxScore, tips: this.ui.tipsList };
  }

  protected override get unit(): string {
    // Taken from the text with a number, as the word alone also means "off" and would be translated so.
    return i18n('${0}关', '').trim();
  }

  protected get grade(): number {
    return this.ui.gp_game.getFlyCount();
  }

  override addEvents(): void {
    super.addEvents();
    const { btn_begin, gp_game } = this.ui;
    this.onTap(btn_begin, this.start);
    this.hear(gp_game, Event.CrossObstacle, this.showGrade);
    this.hear(gp_game, Event.End, this.end);
    this.hear(gp_game, Event.Pass, this.end);
  }

  protected layOut(): void {
    this.ui.gp_game.resetGame();
    this.showGrade();
    this.ui.intro.active = true;
  }

  private start(): void {
    if (!this.part) return;
    this.begin();
    this.ui.gp_game.startGame();
    this.ui.intro.active = false;
  }

  private end(): void {
    this.ui.gp_game.pauseGame();
    this.report();
  }

  private showGrade(): void {
    this.ui.lb_curGrade.string = String(this.grade);
  }
}
