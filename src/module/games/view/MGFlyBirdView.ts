import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { captioned, i18n } from '#runtime/i18n';
import { MGFlyBirdMainComponentEvent as Event, MGFlyBirdMainComponent } from '../bird/MGFlyBirdMainComponent';

const settings = [
  'speed',
  'gravity',
  'power',
  'life',
  'obstacleSpacingX',
  'obstacleSpacingY',
  'obstacleCount',
] as const;

/** Lets developers try the bird game with other settings. */
export class MGFlyBirdView extends BaseView {
  override skinName = 'MinGameFlyBird/prefabs/MGFlyBirdView';
  private readonly ui = this.parts({
    stage: MGFlyBirdMainComponent,
    lb_life: Label,
    lb_result: Label,

    btn_begin: CommonButtonComponent,
    btn_reset: CommonButtonComponent,
  });

  override updateView(): void {
    this.showSettings();
    this.reset();
  }

  override addEvents(): void {
    const { stage, btn_begin, btn_reset } = this.ui;
    this.onTap(btn_reset, this._onBtnResetTap);
    this.onTap(btn_begin, () => {
      stage.startGame();
      this.showLife();
    });
    this.hear(stage, Event.CollisionObstacle, () => this.showLife());
    this.hear(stage, Event.End, () => this.end('生命值归0'));
    this.hear(stage, Event.Pass, () => this.end('通关'));
    this.hear(stage, Event.TouchBorder, () => this.end('出界了'));
  }

  override removeEvents(): void {
    this.ui.stage.pauseGame();
  }

  /** Applies the settings and resets the game. Boxes without a valid number keep the old value. */
  private _onBtnResetTap(): void {
    const { stage } = this.ui;
    const invalid = settings.filter((name) => {
      const text = this.boxOf(name)?.string.trim();
      const value = Number(text);
      if (!text || !Number.isFinite(value)) return true;
      stage[name] = value;
      return false;
    });
    this.showSettings();
    this.reset();
    PopMgr.Ins.show(i18n(invalid.length ? '请输入数字' : '已应用设置'));
  }

  private showSettings(): void {
    for (const name of settings) {
      const box = this.boxOf(name);
      if (box) box.string = String(this.ui.stage[name]);
    }
  }

  private boxOf(name: string): EditBox | undefined {
    return this.getComponent(`et_${name}`, EditBox);
  }

  private reset(): void {
    this.ui.stage.resetGame();
    this.showLife();
  }

  private showLife(result = ''): void {
    this.ui.lb_life.string = captioned(i18n('生命：'), this.ui.stage.getCurLife());
    this.ui.lb_result.string = result;
  }

  private end(result: string): void {
    this.ui.stage.pauseGame();
    this.showLife(i18n(result));
  }
}
