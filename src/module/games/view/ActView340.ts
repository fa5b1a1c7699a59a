import { pop } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { showDot } from '#framework/service/notice/showDot';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BoardView } from '#module/activity/base/BoardView';
import { showGains } from '#module/activity/base/ScreenAct';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { CommonRewardView } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import {
  Act340CanType,
  type JarConfig,
  type JarData,
  JarDeed,
  jars,
  prizesOf,
  specialOf,
} from '#rules/activities/jars';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { Bubbles } from '../Bubbles';
import { ActView340Item, type JarRecord } from '../items/ActView340Item';
import { JarRun } from '../JarRun';
import { ActView340Chose, ActView340RewardPanel } from '../views';

const { LOW, MID, HIGH } = Act340CanType;
/** Seconds from an answer to the next jar, when jars are broken automatically. */
const NEXT_JAR_DELAY = 0.25;
/** Seconds for which a new layer's name shows, for which the layer moves in, and until the player can go on. */
const [NAME_TIME, MOVE_TIME, REST_TIME] = [1, 2, 0.3];

const toast = (words: string) => PopMgr.Ins.show(i18n(words));

/** Name of a kind of layer, and the pictures of its jars. */
export interface JarLayer {
  readonly name: string;
  readonly pictures: JarRecord['pictures'];
}

const pictures = (pair: number): JarRecord['pictures'] => [`thing/jar_${pair}`, `thing/jar_${pair}_open`];

/**
 * Jar Hunt: jars in layers below each other. The player chooses the prize of a layer, and breaks jars to find it,
 * by hand or automatically. The jar with the prize opens the way to the next layer.
 */
export class ActView340 extends BoardView {
  override skinName = 'activity/prefabs/views/halloween/ActView340';
  protected readonly layers: Readonly<Record<Act340CanType, JarLayer>> = {
    [LOW]: { name: '诡秘之地', pictures: pictures(3) },
    [MID]: { name: '幽灵秘境', pictures: pictures(2) },
    [HIGH]: { name: '狼人秘境', pictures: pictures(1) },
  };
  private readonly ui = this.parts({
    LabelLayer: Label,
    LabelLayerType: Label,
    LabelTime: Label,
    ButtonAdd: GameButton,
    IconFinalReward: BaseItem,
    ButtonChoose: GameButton,
    IconSpReward: BaseItem,
    SpineTip: Node,
    NewLayer: Label,
    NodeScroll: Node,
    ListCan: ListView,
    ListCanCopy: ListView,
    ButtonToNext: GameButton,
    NodeFly: Node,
    NodeFlyTmp: Node,
    ButtonOneTap: CommonButtonComponent,
    NodeBlock: Node,
    ButtonHelp: GameButton,
    ButtonReward: GameButton,
    ButtonShop: GameButton,
  });
  private bubbles: Bubbles | undefined;
  private readonly run = new JarRun({
    read: () => this.act.read(jars),
    canPay: (config) => this.canPay(config),
    breakJar: (jar) => this.breakJar(jar),
    wait: (step) => this.ui.ListCan.scheduleOnce(step, NEXT_JAR_DELAY),
    showRun: (isOn) => {
      this.ui.NodeBlock.active = isOn;
    },
  });
  /** Layers whose special prize has been announced. */
  private readonly announced = new Set<number>();
  /** Code of the prize that is shown; 0 for none. */
  private shownPrize = 0;
  private blinking: Tween<Node> | undefined;
  private bobbing: Tween<Node> | undefined;

  override get isPlaying(): boolean {
    return super.isPlaying || this.run.isOn;
  }

  override init(): void {
    this.bubbles = new Bubbles(this.ui.NodeFly);
    this.blinking = UIUtils.blink(this.ui.ButtonAdd.node, 1);
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (params) this.begin();
    const part = this.act.read(jars);
    if (!part) return;
    const { config, data } = part;
    this.showLayer(data);
    this.showPrizes(config, data);
    this.showJars(this.ui.ListCan, data);
    this.showWayDown(data);
    this.ui.ButtonOneTap.node.active = data.bigReward.targeted !== 1;
    this.ui.ButtonShop.node.active = ActivityModule.Ins.isOpen(config.shop);
    this.announce(config, data);
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.ButtonAdd, this.choose);
    this.onTap(ui.ButtonChoose, this.choose);
    this.onTap(ui.ButtonOneTap, () => this.run.start());
    this.onTap(ui.ButtonToNext, this.goDown);
    this.onTap(ui.ButtonHelp, this.onBtnHelpTap);
    this.onTap(ui.ButtonReward, () => this.openPanel());
    this.onTap(ui.ButtonShop, () => ActivityModule.Ins.openViewByCode(this.shop));
    this.hear(ui.ListCan, ListEvent.ListItemTouched, (place) => this.onJarTap(place));
    this.hear(ui.NodeBlock, TouchType.TOUCH_START, () => this.run.stop());
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, () => this.run.resume());
    showDot(this, NoticeType.makeActivityType(this.shop), ui.ButtonShop.node, { x: 34, y: 44, scale: 0.6 });
  }

  override removeEvents(): void {
    this.run.stop();
    this.bubbles?.clear();
    this.bobbing?.stop();
    this.blinking?.stop();
    super.removeEvents();
  }

  override commonOperationHandle(requestArgs: readonly ActivityArgs[], reply: ActivityReply): void {
    const [extra] = requestArgs;
    const { id, args = 0 } = readJson<{ id?: number; args?: number }>(extra?.jsonArgs ?? '{}');
    if (extra?.code === this.code && id === JarDeed.Break) this.onBroken(args - 1, reply);
    else super.commonOperationHandle(requestArgs, reply);
  }

  protected override onTurnEnd(): void {
    const { NodeScroll, NewLayer } = this.ui;
    stopTweens(NodeScroll);
    NodeScroll.y = 0;
    NewLayer.node.active = false;
  }

  private get shop(): number {
    return this.act.read(jars)?.config.shop ?? 0;
  }

  private begin(): void {
    this.run.stop();
    this.bubbles?.clear();
    this.onTurnEnd();
    this.decorateTimer(this.ui.LabelTime);
  }

  // --- display ---

  private showLayer({ layerNum, poollayerK }: JarData): void {
    const { LabelLayer, LabelLayerType } = this.ui;
    LabelLayer.string = i18n('${0}层@jars', layerNum);
    LabelLayerType.string = i18n(this.layerOf(poollayerK)?.name ?? '');
  }

  private layerOf(kind: number): JarLayer | undefined {
    return this.layers[kind as Act340CanType];
  }

  private showPrizes(config: JarConfig, data: JarData): void {
    const { ButtonAdd, ButtonChoose, IconFinalReward, IconSpReward } = this.ui;
    const { code } = data.bigReward;
    const { gifts = [] } = prizesOf(config, data.poollayerK)?.bigs.find((big) => big.code === code) ?? {};
    ButtonAdd.node.active = !code;
    ButtonChoose.node.active = code > 0;
    IconFinalReward.node.active = code > 0;
    if (gifts.length) IconFinalReward.data = gifts[0];
    if (code && !this.shownPrize) pop(IconFinalReward.node).start();
    this.shownPrize = code;
    if (code) this.blinking?.stop();
    else if (!this.blinking?.isRunning) this.blinking?.start();
    const special = specialOf(config, data);
    const isHidden = special !== undefined && !data.zMap.includes(special.code);
    if (IconSpReward.node.parent) IconSpReward.node.parent.active = isHidden;
    if (special) IconSpReward.data = special.gifts[0];
  }

  private showJars(list: ListView, { zMap, poollayerK }: JarData): void {
    const { pictures } = this.layerOf(poollayerK) ?? this.layers[LOW];
    list.setData(zMap.map((found): JarRecord => ({ pictures, isBroken: found > 0 })));
    // The way down is shown at its jar.
    list.layout?.updateLayout();
  }

  private showWayDown({ bigReward, zMap }: JarData): void {
    const { ButtonToNext } = this.ui;
    const place = bigReward.targeted === 1 ? zMap.indexOf(bigReward.code) : -1;
    const { node } = ButtonToNext;
    if (!node.parent) return;
    const isNew = !node.parent.active;
    node.parent.active = place >= 0;
    if (place < 0) {
      this.bobbing?.stop();
      return;
    }
    node.parent.position = this.placeOf(place);
    if (!isNew && this.bobbing?.isRunning) return;
    node.y = -5;
    this.bobbing = tween(node).to(1, { y: 15 }).to(1, { y: -5 }).repeatForever().start();
  }

  /** Position of a jar, in the coordinates of the items that fly over the jars. */
  private placeOf(jar: number): { x: number; y: number } {
    const node = this.ui.ListCan.getItemByIndex(jar);
    return node ? this.ui.NodeFlyTmp.toLocal(node.toWorld()) : { x: 0, y: 0 };
  }

  /** Announces the special prize of a new layer, once. */
  private announce(config: JarConfig, data: JarData): void {
    const { SpineTip } = this.ui;
    if (data.zMap.some((found) => found > 0) || !specialOf(config, data)) return;
    if (this.announced.has(data.layerNum)) return;
    this.announced.add(data.layerNum);
    SpineTip.active = true;
    tween(SpineTip)
      .set({ scale: 0 })
      .delay(0.3)
      .to(0.3, { scale: 1 }, { easing: 'OutBack' })
      .delay(2)
      .call(() => {
        SpineTip.active = false;
      })
      .start();
  }

  // --- jars ---

  private onJarTap(jar: number): void {
    const part = this.act.read(jars);
    if (!part || part.data.zMap[jar] || this.act.mustWait(breaking(jar))) return;
    if (!part.data.bigReward.code) this.choose();
    else if (!this.canPay(part.config)) toast('道具不足');
    else this.breakJar(jar);
  }

  /** Whether the player can pay for another jar, in addition to those whose price is still to be deducted. */
  private canPay(config: JarConfig): boolean {
    return EntityDataLoader.Ins.checkEnough(times(config.price, this.act.countAsked() + 1));
  }

  private breakJar(jar: number): void {
    this.act.operate(breaking(jar), (failure) => {
      if (failure) this.run.stop();
    });
  }

  private onBroken(jar: number, reply: ActivityReply): void {
    const config = this.act.read(jars)?.config;
    if (!config) {
      // The activity has ended. The jar may have held the chosen prize.
      this.run.stop();
      showGains(reply);
      return;
    }
    const data = jars.data(reply.info);
    const id = data.zMap[jar] ?? 0;
    const { commons = [], bigs = [], specials = [] } = prizesOf(config, data.poollayerK) ?? {};
    const isBig = bigs.some(({ code }) => code === id);
    const special = specials.find(({ code }) => code === id);
    const { gifts: [thing] = [] } = special ?? commons.find(({ code }) => code === id) ?? {};
    const wasRunning = this.run.isOn;
    if (special) this.run.stop();
    const node = this.ui.ListCan.getItemByIndex(jar);
    node?.getComponent(ActView340Item)?.hit(() => {
      if (thing) this.flyToFinds(thing, jar);
      if (!isBig && !special) return;
      showGains(reply);
      if (!special || !wasRunning) return;
      this.run.pause();
      // Small prizes only show as toasts, so no reward screen will close and resume the run.
      if (!UIMgr.Ins.isOpen(CommonRewardView)) this.run.resume();
    });
    this.run.continueAfter(jar, data);
  }

  /** Lets a found item fly to the button of the list of finds. */
  private flyToFinds(thing: Triple, jar: number): void {
    const { NodeFlyTmp, ButtonReward } = this.ui;
    const target = NodeFlyTmp.toLocal(ButtonReward.node.toWorld());
    this.bubbles?.fly(thing, this.placeOf(jar), target, () => {
      tween(ButtonReward.node).to(0.08, { scale: 1.15 }).to(0.1, { scale: 1 }).start();
    });
  }

  // --- other screens, and the way down ---

  private choose(): void {
    // Otherwise the automatic run could find the old prize while the player chooses another one.
    this.run.stop();
    const data = this.act.read(jars)?.data;
    if (!data) return;
    if (data.bigReward.targeted === 1) toast('终极奖励已获得，进入下一层后可更换');
    else {
      const tabTxts = [LOW, MID, HIGH].map((kind) => this.layers[kind].name);
      UIMgr.Ins.open(ActView340Chose, UILayerType.View, { code: this.code, tabTxts });
    }
  }

  private openPanel(): void {
    UIMgr.Ins.open(ActView340RewardPanel, UILayerType.View, { code: this.code });
  }

  private goDown(): void {
    // The answer may be that the player is on the next layer already.
    if (this.act.mustWait()) return;
    const part = this.act.read(jars);
    const special = part && specialOf(part.config, part.data);
    if (!special || part.data.zMap.includes(special.code)) {
      this.descend();
      return;
    }
    CommonModule.Ins.showCommonTip({
      activityCode: this.code,
      commonTips: i18n('还有特殊奖励未获得，请确认是否继续进入下一层？'),
      source: 'ActView340ToNextLayerTips',
      cb: true,
      onConfirm: () => this.descend(),
    });
  }

  private descend(): void {
    this.takeTurn({ id: JarDeed.Descend }, (info, end) => {
      const data = jars.data(info);
      const { NodeScroll, NewLayer, ListCanCopy, ButtonToNext } = this.ui;
      this.bubbles?.clear();
      if (ButtonToNext.node.parent) ButtonToNext.node.parent.active = false;
      this.showLayer(data);
      this.showJars(ListCanCopy, data);
      NewLayer.string = `${i18n('${0}层@jars', data.layerNum)} ${i18n(this.layerOf(data.poollayerK)?.name ?? '')}`;
      NewLayer.node.active = true;
      pop(NewLayer.node).start();
      tween(NodeScroll)
        .delay(NAME_TIME)
        .to(MOVE_TIME, { y: -NodeScroll.height }, { easing: 'InOutSine' })
        .delay(REST_TIME)
        .call(end)
        .start();
    });
  }
}

const breaking = (jar: number) => ({ id: JarDeed.Break, args: jar + 1 });
