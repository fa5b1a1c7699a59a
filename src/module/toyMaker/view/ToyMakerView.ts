import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { Ladder } from '#component/ui/row/Ladder';
import { RowState } from '#component/ui/row/RowState';
import { ToyMakerGradeLO } from '#config/table/gear';
import { shake } from '#engine/motion/shake';
import { stopTweens } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { RewardList } from '#framework/service/entity/RewardList';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { openRules } from '#module/common/openRules';
import { CommonRewardPreviewView } from '#module/common/views';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { makerCurrencies } from '../makeAgain';
import { ToyMakerEvent, ToyMakerModule } from '../ToyMakerModule';

const SHAKE = { time: 0.6, height: 12, count: 6, decay: 1.25 };

/** Screen of the toy maker. */
export class ToyMakerView extends BaseView {
  override skinName = 'toyMaker/prefabs/toyMakerView';
  override isOpaque = true;
  private readonly ui = this.parts({
    machine: Node,
    grades: Ladder,
    btn_1: ColorCostBtnComponent,
    btn_10: ColorCostBtnComponent,
    btn_help: GameButton,
    resourceBar: ResourceBarComponent,
  });

  override updateView(): void {
    const toys = ToyMakerModule.Ins;
    const { ui } = this;
    ui.resourceBar.setData({ data: makerCurrencies() });
    ui.btn_1.cost = toys.costOf(1);
    ui.btn_10.cost = toys.costOf(10);
    // With enough tickets for ten toys, only the button for ten has a red dot.
    const canMakeTen = toys.canMake(10);
    NoticeMgr.Ins.setNoticeImg(ui.btn_10.node, canMakeTen);
    NoticeMgr.Ins.setNoticeImg(ui.btn_1.node, !canMakeTen && toys.canMake(1));
    ui.grades.data = {
      value: toys.made,
      caption: i18n('已制作'),
      steps: this.grades.map(({ grade }) => ({ at: grade, state: this.stateOf(grade) })),
      onTap: (place) => this.onGrade(this.grades[place]),
    };
  }

  override addEvents(): void {
    const { btn_1, btn_10, btn_help } = this.ui;
    this.onTap(btn_1, () => this.make(1));
    this.onTap(btn_10, () => this.make(10));
    this.onTap(btn_help, () => openRules(Feature.ToyMaker));
    this.hear(ToyMakerModule.Ins, ToyMakerEvent.InfoUpdate, this.updateView);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.updateView);
  }

  private get grades(): ToyMakerGradeLO[] {
    return ToyMakerGradeLO.store.getValues();
  }

  private stateOf(grade: number): RowState {
    if (ToyMakerModule.Ins.isClaimed(grade)) return RowState.Done;
    return grade <= ToyMakerModule.Ins.made ? RowState.Ready : RowState.Open;
  }

  private make(times: 1 | 10): void {
    if (!ToyMakerModule.Ins.make(times)) return;
    const { machine } = this.ui;
    AudioMgr.Ins.playSound(AudioConfig.UI_RollToy);
    stopTweens(machine);
    machine.y = 0;
    shake(machine, SHAKE.time, SHAKE.height, SHAKE.count, SHAKE.decay).start();
  }

  /** Claims the rewards of a step, or shows them if they can't be claimed now. */
  private onGrade({ grade, rewards }: ToyMakerGradeLO): void {
    if (this.stateOf(grade) === RowState.Ready) {
      ToyMakerModule.Ins.claim(grade);
      return;
    }
    const entityList = RewardList.parserData(readJson(rewards));
    UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
    const left = grade - ToyMakerModule.Ins.made;
    if (left > 0) PopMgr.Ins.show(i18n`再制作${left}个玩具可领取`);
  }
}
