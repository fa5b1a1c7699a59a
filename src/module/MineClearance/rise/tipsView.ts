import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { MineClearanceModule, MineClearanceModuleEventType } from '../MineClearanceModule';
import { MineClearanceView, MineFormationView } from '../views';

/** Uuids of the heroes by slot. */
export type MazeFormation = Readonly<Record<number, string>>;

/** Notes that the player has to confirm before a run through the maze begins. */
export class TipsView extends BasePanel<MazeFormation> {
  override skinName = 'MineClearance/prefabs/rise/tipsView';
  private readonly ui = this.parts({ noBtn: CommonButtonComponent, yesBtn: CommonButtonComponent });
  private _formationData: MazeFormation = {};

  override initRunData(formation: MazeFormation): void {
    this._formationData = formation;
    this.ui.yesBtn.string = i18n('确定');
  }

  override addEvents(): void {
    const { noBtn, yesBtn } = this.ui;
    this.onTap(yesBtn, () => MineClearanceModule.Ins.start(this._formationData));
    this.onTap(noBtn, () => this.close());
    this.hear(MineClearanceModule.Ins, MineClearanceModuleEventType.enterSuccsee, () => {
      UIMgr.Ins.close(MineFormationView);
      this.close();
      UIMgr.Ins.open(MineClearanceView, UILayerType.FullScreen);
    });
  }
}
