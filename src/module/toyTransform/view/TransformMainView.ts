import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { ItemLO } from '#config/table/items';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { DOUBLE_TAP_TIME, type EventTouch } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { openRules } from '#module/common/openRules';
import { CommonResetView } from '#module/common/views';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroArtifactEventType, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import {
  HeroTransformModule,
  HeroTransformModuleEventType,
  talentsFor,
} from '#module/heroTransform/HeroTransformModule';
import { HeroTransformSkillPanel } from '#module/heroTransform/views';
import { MagicalModule, MagicalModuleEventType } from '#module/magical/MagicalModule';
import { magicalRequests } from '#module/magical/magicalRequests';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SClientRewardPreview_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { ItemType } from '#proxy/proto/PropProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { heroSubject } from '../heroSubject';
import { magicalSubject } from '../magicalSubject';
import type { Subject, Thing, Treatment } from '../Subject';
import { toySubject } from '../toySubject';

const subjects = [magicalSubject, toySubject, heroSubject];
const RESET_WORDS = '<color=#634237>资源100%返还，神器将失去所有改造</color>';

/** The guild's laboratory, which improves artifacts, toys and heroes that have all their stars. */
export class TransformMainView extends BasePanel {
  override skinName = 'toyTransform/prefabs/transformMainView';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    things: ScrollerListComponent,
    bench: Node,
    missing: Node,
    thing: BaseItem,
    thingName: Label,
    levelLb: Label,
    giftList: ListView,
    offeringGp: Node,
    offeringLb: Label,
    offeringList: ListView,
    noteLb: Label,
    doneLb: Node,
    btn_transform: ColorCostBtnComponent,
    btn_reset: GameButton,
    btn_talent: GameButton,
    waitGp: Node,
    waitTimer: TimerComponent,
    btn_hurry: ColorCostBtnComponent,
    btn_ad: GameButton,
    btn_stop: GameButton,
    btn_help: GameButton,
  });
  /** Time of the last tap on the main button. */
  private lastTap = 0;
  private subject: Subject = magicalSubject;
  /** Uuid of the chosen thing. */
  private uuid = '';
  /** Whether the player has tapped the reset button, and its question is still to open. */
  private wantsReset = false;

  override initRunData(): void {
    const open = subjects.filter((subject) => subject.isOpen());
    if (!open.includes(this.subject)) this.subject = open[0] ?? magicalSubject;
    this.uuid = '';
    this.ui.tabbar.currentIndex = subjects.indexOf(this.subject);
    this.ui.tabbar.setData(
      open.map((subject): TabItemData => {
        return { index: subjects.indexOf(subject), text: subject.tab, notice: subject.notice };
      }),
    );
  }

  override updateView(): void {
    this.showSubject();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.btn_transform, this.act);
    this.onTap(ui.btn_reset, () => {
      this.wantsReset = true;
      magicalRequests.previewReformReset(this.uuid);
    });
    this.onTap(ui.btn_talent, () =>
      UIMgr.Ins.open(HeroTransformSkillPanel, UILayerType.View, { heroUuid: this.uuid }),
    );
    this.onTap(ui.btn_hurry, this.hurry);
    this.onTap(ui.btn_ad, () => HeroTransformModule.Ins.watchAd());
    this.onTap(ui.btn_stop, this.askStop);
    this.onTap(ui.btn_help, () => openRules(this.subject.help));
    ui.tabbar.onItemSelectCallback = (index) => {
      this.subject = subjects[index];
      this.uuid = '';
      this.showSubject();
    };
    this.hear(ui.things, ListEvent.ItemTapped, (_, thing) => this.choose((thing as Thing).uuid));
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, this.refresh);
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.ArtifactListUpdate, this.refresh);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.refresh);
    this.hear(HeroTransformModule.Ins, HeroTransformModuleEventType.InfoUpdate, this.refresh);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.refresh);
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalTransformResetPreview, (preview, uuid) => {
      // The player may have chosen or improved something meanwhile. Of several quick taps, the first answer counts.
      if (uuid !== this.uuid || !this.wantsReset) return;
      this.wantsReset = false;
      this.askReset(preview as SClientRewardPreview_GameDef_S2C | undefined);
    });
    // What is returned for the consumed artifacts is only shown here: the stores have it already.
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalTransformUpSection, ([{ clientReward }]) =>
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward, undefined, true, false),
    );
  }

  override onClose(): void {
    this.ui.waitTimer.stopTimer();
  }

  private get treatment(): Treatment | undefined {
    return this.uuid ? this.subject.treatmentOf(this.uuid) : undefined;
  }

  private showSubject(): void {
    const { things } = this;
    this.ui.things.setData(things);
    const first = things.find(({ isDue }) => isDue) ?? things[0];
    this.choose(first?.uuid ?? '');
    if (first) this.ui.things.scrollToIndex(things.indexOf(first));
  }

  private get things(): Thing[] {
    return this.subject.things().map((thing) => {
      const treatment = this.subject.treatmentOf(thing.uuid);
      return { ...thing, isDue: (treatment && canAct(treatment)) || hasTalents(thing.uuid) };
    });
  }

  /** Updates the list. If the chosen thing is gone, the first one is chosen. */
  private refresh(): void {
    const { things } = this;
    this.ui.things.setData(things, { keepPlace: true });
    this.choose(things.some(({ uuid }) => uuid === this.uuid) ? this.uuid : (things[0]?.uuid ?? ''));
  }

  private choose(uuid: string): void {
    this.uuid = uuid;
    // The store shows a red dot when the next step of this artifact can be paid.
    if (this.subject === magicalSubject) {
      MagicalModule.Ins.curTransformMagicalUuid = this.treatment?.action ? uuid : '';
    }
    this.draw();
  }

  /** Sets a text of the empty view. It is found from `missing`, as the hidden list has labels of the same names. */
  private setEmptyText(name: string, words: string): void {
    const label = this.ui.missing.find(name)?.getComponent(Label);
    if (label) label.string = i18n(words);
  }

  private draw(): void {
    const { ui, subject, uuid, treatment } = this;
    const things = ui.things.dataProvider as readonly Thing[];
    const place = things.findIndex((thing) => thing.uuid === uuid);
    ui.things.selectOnly(place);
    ui.bench.active = ui.things.node.active = treatment !== undefined;
    ui.missing.active = !treatment;
    if (!treatment) {
      const [words, hint] = subject.empty;
      this.setEmptyText('emptyText', words);
      this.setEmptyText('emptyHint', hint);
      return;
    }
    const { level, top, attributes, offering, note, action, costs } = treatment;
    ui.thing.data = things[place];
    ui.thingName.string = ui.thing.loader?.name ?? '';
    ui.levelLb.string = `${level}/${top}`;
    ui.giftList.node.active = attributes.length > 0;
    ui.giftList.setData(attributes);
    ui.offeringGp.active = offering !== undefined;
    if (offering) {
      const { things: offered, need } = offering;
      ui.offeringLb.string = i18n('需要放入：${0}/${1}', offered.length, need);
      ui.offeringList.setData(offered);
    }
    ui.noteLb.string = note ?? '';
    ui.doneLb.active = action === undefined;
    ui.btn_transform.node.active = action !== undefined;
    if (action) {
      ui.btn_transform.color = BTN_COLOR.YELLOW;
      ui.btn_transform.string = i18n(action);
      ui.btn_transform.costs = costs ?? [];
      ui.btn_transform.isGrey = !canAct(treatment);
    }
    NoticeMgr.Ins.setNoticeImg(ui.btn_transform.node, canAct(treatment));
    ui.btn_reset.node.active = subject === magicalSubject && level > 0;
    this.drawHero();
  }

  /** Shows the parts that only heroes need: their talents, and the time until a transformation is done. */
  private drawHero(): void {
    const { ui, uuid } = this;
    const hero = this.subject === heroSubject ? HeroModule.Ins.getHero(uuid) : undefined;
    ui.btn_talent.node.active = hero !== undefined;
    NoticeMgr.Ins.setNoticeImg(ui.btn_talent.node, hasTalents(uuid));
    const { waiting, secondsLeft, adsLeft } = HeroTransformModule.Ins;
    const waits = hero !== undefined && waiting === uuid;
    ui.waitGp.active = waits;
    if (!waits) return;
    ui.waitTimer.startTimer(secondsLeft);
    const glass = hourglass();
    ui.btn_hurry.node.active = secondsLeft > 0 && glass !== undefined;
    if (glass) ui.btn_hurry.cost = { type: glass.type, code: glass.code, num: glassesFor(secondsLeft) };
    ui.btn_ad.node.active = secondsLeft > 0 && adsLeft > 0;
  }

  private act({ time }: EventTouch): void {
    const { uuid, treatment, subject } = this;
    // Its refund would be out of date.
    this.wantsReset = false;
    const isQuick = time - this.lastTap < DOUBLE_TAP_TIME;
    this.lastTap = time;
    // Quick taps buy several levels, but don't go on to consume other things.
    if (!treatment?.action || (isQuick && treatment.offering)) return;
    const { action, costs = [], offering, isClosed, gate } = treatment;
    if (isClosed) PopMgr.Ins.show(treatment.note || i18n('还在变身中'));
    else if (offering && offering.things.length < offering.need) PopMgr.Ins.show(i18n('材料不足'));
    else if (!EntityDataLoader.Ins.checkEnough(costs, true, EntityGetWayType.Panel)) return;
    else if (gate) gate.whenFree(() => this.buyLevel(uuid, action), uuid);
    else subject.act(uuid, treatment);
  }

  /** Does nothing if another step than `action` is due by now, or if the player has chosen something else. */
  private buyLevel(uuid: string, action: string): void {
    const { treatment } = this;
    if (uuid !== this.uuid || treatment?.action !== action || !canAct(treatment)) return;
    this.subject.act(uuid, treatment);
  }

  /** Spends hourglasses on the transformation: as many as it needs, or as the player has. */
  private hurry(): void {
    const glass = hourglass();
    const wanted = glassesFor(HeroTransformModule.Ins.secondsLeft);
    if (!glass || !wanted) return;
    const num = Math.min(wanted, BagModule.Ins.getItemNumByID(glass.code));
    if (num) HeroTransformModule.Ins.hurry(glass.code, num);
    else EntityDataLoader.Ins.checkEnough([[glass.type, glass.code, 1]], true, EntityGetWayType.Panel);
  }

  private askStop(): void {
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('确定放弃变身？已经等待的时间和用掉的沙漏不会返还。'),
      onConfirm: () => HeroTransformModule.Ins.stop(),
    });
  }

  private askReset(preview: SClientRewardPreview_GameDef_S2C | undefined): void {
    const { uuid } = this;
    const reward = [...(preview?.rewards ?? [])];
    const confirmCB = () => magicalRequests.resetReform(uuid);
    if (reward.length)
      UIMgr.Ins.open(CommonResetView, UILayerType.View, { tip: i18n(RESET_WORDS), reward, confirmCB });
  }
}

const canAct = ({ action, isClosed, costs = [], offering }: Treatment): boolean =>
  action !== undefined &&
  !isClosed &&
  EntityDataLoader.Ins.checkEnough(costs) &&
  (!offering || offering.things.length >= offering.need);

/** Whether the thing is a hero who can choose a talent. */
function hasTalents(uuid: string): boolean {
  const hero = HeroModule.Ins.getHero(uuid);
  return hero !== undefined && talentsFor(hero).length > 0;
}

/** The item that shortens a transformation, and by how many seconds. */
function hourglass() {
  const row = ItemLO.store.getValues().find(({ type }) => type === ItemType.EPropTypeReduceTransformTime);
  const [seconds = 0] = readJson<readonly number[]>(row?.effect);
  return row && seconds ? { type: EntityType.EEntityTypeItem, code: row.id, seconds } : undefined;
}

const glassesFor = (secondsLeft: number): number => Math.ceil(secondsLeft / (hourglass()?.seconds || 1));
