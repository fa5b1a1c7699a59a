import { attributeChange } from '#component/attr/attributeChange';
import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { levelGifts, MAX_FOOD_KINDS } from '#rules/growth/magicals';
import { EaseType } from '#runtime/EaseType';
import { i18n } from '#runtime/i18n';
import { FeedChoice, Limit } from '../FeedChoice';
import { HoldPress } from '../items/HoldPress';
import { MagicalBigItem } from '../items/MagicalBigItem';
import type { FeedCell } from '../items/MagicalUpLevelSubViewItem';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { MagicalUtil } from '../MagicalUtil';
import { magicalRequests } from '../magicalRequests';

/** Seconds in which the bar fills from end to end. */
const FILL_TIME = 0.5;
/** Offset of the experience bar while the gained experience is shown above it. */
const BAR_OFFSET = -12;

function showLimit(limit: Limit | undefined): void {
  if (limit === Limit.Full) PopMgr.Ins.show(i18n('已选满'));
  else if (limit) PopMgr.Ins.show(i18n`一次性最多放入${MAX_FOOD_KINDS}个材料`);
}

/** Progress to the artifact's next level, from 0 to 1. */
function progressOf(record: Magical_GameDef_S2C): number {
  if (MagicalUtil.isMagicalMaxLevel(record)) return 1;
  const need = MagicalUtil.getMagicalUpLevelCfg(record.code, record.level + 1)?.exp ?? 0;
  return Math.min(1, record.exp / need);
}

/** First page of the training panel: an artifact gains levels from other artifacts and materials. */
export class MagicalUpLevelSubView extends BaseView<{ magicalInfo: Magical_GameDef_S2C }> {
  override skinName = 'magical/prefabs/subViews/magicalUpLevelSubView';
  private readonly ui = this.parts({
    magicalBigItem: MagicalBigItem,
    basicAttrList: ListView,
    ScrollView: ScrollerListComponent,
    tipsBg: Node,
    btnGroup: Node,
    maxLevelTipsGroup: Node,
    autoSelectBtn: GameButton,
    upLevelBtn: GameButton,
    expGroup: Node,
    expBar: ProgressBar,
    curLevelTxt: Label,
    upLevelTxt: Label,
    curExpTxt: Label,
    expBarTxt: Label,
  });
  private readonly choice = new FeedChoice();
  private readonly autoPress = new HoldPress(() => this.onAuto());
  private uuid = '';
  private record!: Magical_GameDef_S2C;
  /** Whether the bar is showing the gain of the last feeding. */
  private isInAnim = false;

  override init(): void {
    this.autoPress.listenTo(this.ui.autoSelectBtn.node);
  }

  override initRunData({ magicalInfo }: { magicalInfo: Magical_GameDef_S2C }): void {
    this.uuid = magicalInfo.uuid;
    this.record = MagicalModule.Ins.getMagical(this.uuid) ?? magicalInfo;
    this.stopAnim();
    this.choice.begin(this.record);
    this.draw();
    this.ui.ScrollView.scrollToIndex(0);
  }

  override addEvents(): void {
    this.onTap(this.ui.upLevelBtn, this.onUpLevel);
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.onStore);
  }

  override onClose(): void {
    this.autoPress.stop();
    this.stopAnim();
  }

  private get isTop(): boolean {
    return MagicalUtil.isMagicalMaxLevel(this.record);
  }

  private onStore(): void {
    this.record = MagicalModule.Ins.getMagical(this.uuid) ?? this.record;
    this.choice.renew(this.record);
    this.draw();
  }

  private draw(): void {
    const { ui, isTop } = this;
    ui.magicalBigItem.data = { magicalInfo: this.record };
    ui.maxLevelTipsGroup.active = isTop;
    ui.ScrollView.node.active = !isTop;
    this.drawFood();
    this.drawGain();
  }

  private drawFood(): void {
    const { ui, isTop, choice } = this;
    const cells = isTop
      ? []
      : choice.candidates.map(({ record, locked }, index): FeedCell & { alterOptiId: string } => ({
          index,
          magicalInfo: record,
          locked,
          chooseNum: choice.numOf(record.uuid),
          onChooseNumUpdate: (cell, delta) => this.onChoose(cell, delta),
          alterOptiId: record.uuid,
        }));
    ui.ScrollView.setData(cells, { keepPlace: true });
    ui.tipsBg.active = ui.btnGroup.active = cells.length > 0;
  }

  /** Draws the level and the attributes that the selection would bring. */
  private drawGain(): void {
    const { ui, choice, record, isTop } = this;
    const { gain, exp, bar } = choice;
    ui.curLevelTxt.string = `Lv.${record.level}`;
    ui.upLevelTxt.string = gain && !isTop ? `+${gain}` : '';
    ui.curExpTxt.string = exp && !isTop ? i18n`经验+${exp}` : '';
    ui.expGroup.y = ui.curExpTxt.string ? BAR_OFFSET : 0;
    ui.expBarTxt.string = isTop ? i18n('已满级') : `${bar.value}/${bar.most}`;
    if (!this.isInAnim) ui.expBar.progress = isTop ? 1 : bar.value / bar.most;
    this.drawAttributes(record.level + gain);
  }

  private drawAttributes(next: number): void {
    const { record } = this;
    const isSame = next === record.level;
    const after = levelGifts(record.code, next);
    const rows: HeroUpgradeAttrData[] = [
      { name: i18n('等级：'), leftAttr: record.level, rightAttr: next },
      ...levelGifts(record.code, record.level).map(([type, value], i) =>
        attributeChange(type, value, after[i]?.[1] ?? value, 0),
      ),
    ];
    this.ui.basicAttrList.setData(
      rows.map((row) => ({ ...row, rightAttr: isSame ? -1 : row.rightAttr, showBackground: true })),
    );
  }

  private onChoose({ magicalInfo, locked }: FeedCell, delta: 1 | -1): void {
    if (this.isInAnim) return;
    if (locked) {
      PopMgr.Ins.show(i18n('已佩戴、已培养或品质过高的神器不能作为材料'));
      return;
    }
    this.change(() => showLimit(this.choice.change(magicalInfo, delta)));
  }

  private onAuto(): void {
    if (this.isInAnim) return;
    if (this.isTop) PopMgr.Ins.show(i18n('已满级'));
    else if (this.choice.limit) showLimit(this.choice.limit);
    else {
      this.change(() => {
        if (!this.choice.addLevel()) PopMgr.Ins.show(i18n('没有多余升级材料可选'));
      });
    }
  }

  private change(act: () => void): void {
    const { gain } = this.choice;
    act();
    this.drawFood();
    this.drawGain();
    if (this.choice.gain !== gain) this.popGain();
  }

  private popGain(): void {
    const { node } = this.ui.upLevelTxt;
    stopTweens(node);
    node.setScale(1);
    tween(node)
      .to(0.1, { scale: 1.2 }, { easing: EaseType.OutBack })
      .to(0.4, { scale: 1 }, { easing: EaseType.OutBack })
      .start();
  }

  private onUpLevel(): void {
    if (this.isInAnim || magicalRequests.gate.mustWait()) return;
    const { lost } = this.choice.fed;
    if (!this.choice.portions.length) PopMgr.Ins.show(i18n('请放入升级道具'));
    else if (!lost) this.send();
    else {
      CommonModule.Ins.showCommonTip({
        commonTips: i18n`升满级后，经验会溢出并损失${lost}，是否继续升级？`,
        cb: true,
        source: 'MagicalUpLevelSubView',
        clickBtnClose: true,
        onConfirm: () => this.send(),
      });
    }
  }

  private send(): void {
    const { choice, uuid } = this;
    const { portions } = choice;
    const { level } = this.record;
    const from = progressOf(this.record);
    // The store may have changed while the confirmation was open.
    if (!portions.length || magicalRequests.gate.mustWait()) return;
    magicalRequests.feed(uuid, portions, (failure) => {
      const now = MagicalModule.Ins.getMagical(uuid);
      if (failure || !now) return;
      const hasRisen = now.level > level;
      PopMgr.Ins.show(i18n(hasRisen ? '升级成功' : '已投入材料'));
      if (!this.isFocus || this.uuid !== uuid) return;
      if (hasRisen) AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
      this.fillBar(from, hasRisen, progressOf(now));
    });
    choice.begin(this.record);
    this.drawFood();
    this.drawGain();
  }

  /** Fills the bar to `to`. After new levels it first fills to the end, only once however many they were. */
  private fillBar(from: number, wraps: boolean, to: number): void {
    const { expBar } = this.ui;
    this.stopAnim();
    this.isInAnim = true;
    expBar.progress = from;
    const first = wraps ? 1 : to;
    const motion = tween(expBar).to(FILL_TIME * Math.abs(first - from), { progress: first });
    if (wraps && to < 1) motion.set({ progress: 0 }).to(FILL_TIME * to, { progress: to });
    motion
      .call(() => {
        this.isInAnim = false;
        this.drawGain();
      })
      .start();
  }

  private stopAnim(): void {
    stopTweens(this.ui.expBar);
    stopTweens(this.ui.upLevelTxt.node);
    this.ui.upLevelTxt.node.setScale(1);
    this.isInAnim = false;
  }
}
