import { constNumber } from '#config/constants';
import { FishLO } from '#config/table/fishing';
import { COLOR_2_FONT_COLOR, COLOR_2_RATE_NAME_IMAGE } from '#core/constant/ClientEnum';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine, SPINE_LOAD_COMPLETE } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { FishType } from '#proxy/proto/FishingProto';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { FishModelComponent } from '../component/FishModelComponent';
import { LengthRuler } from '../component/LengthRuler';
import { FishingEventType, FishingModule } from '../FishingModule';
import { centimetres, giftWords } from '../fishWords';
import { FishingBoxChangeView, FishSimpleDescView } from '../views';

export interface FishDetailData {
  /** The catch that waits. */
  info?: Fish_GameDef_S2C;
}

/** Effect for a fish that is new in the handbook. */
const NEW_EFFECT = 'ui_diaodaola_xpz';
/** Effect behind the fish, borrowed from the heroes' screens. */
const LIGHT_EFFECT = 'ui_hdxwj_jingying_01';
/** Bones of that effect with texts for heroes, which are hidden here. */
const HERO_TEXT_BONES = ['biaoti_guge2', 'biaoti_guge', 'pinzhi'];

/** Seconds until the buttons appear. */
const BUTTON_DELAY = 0.2;

/** The catch, with buttons to sell or keep it. If the player closes the panel, the catch stays on the hook. */
export class FishDetailView extends BasePanel<FishDetailData> {
  override skinName = 'fishing/prefabs/fishDetailView';
  private readonly ui = this.parts({
    fishName: Label,
    fishModel: FishModelComponent,
    fishTouch: GameButton,
    fishRateImg: GameSprite,
    boxImg: GameSpine,
    img_guang: Node,
    fishNewImg: GameSpine,
    node_newRecord: Node,
    ruler: LengthRuler,
    lb_fish_type: Label,
    lb_tag_desc: Label,
    lb_size: Label,
    fishDesc: Label,
    node_sell_item: Node,
    sellRewardIcon: GameSprite,
    sellRewardNum: Label,
    tankGift: Label,
    sellBtn: CommonButtonComponent,
    placeBtn: CommonButtonComponent,
  });
  private turning: Tween<Node> | undefined;
  private isDecided = false;
  /** The button to sell or keep the catch; it appears after a delay. */
  private actionButton: Node | undefined;
  private buttonTween: Tween<Node> | undefined;

  override init(): void {
    const { boxImg, fishModel } = this.ui;
    boxImg.node.on(SPINE_LOAD_COMPLETE, () => {
      for (const name of HERO_TEXT_BONES) {
        const bone = boxImg.findBone(name);
        if (bone) bone.active = false;
      }
    });
    boxImg.source = `hero/ui/spine/${LIGHT_EFFECT}/${LIGHT_EFFECT}`;
    fishModel.node.on(SPINE_LOAD_COMPLETE, this.placeModel, this);
  }

  override initRunData(data?: FishDetailData): void {
    this.isDecided = false;
    // The panel may open between two taps on the water. The second one must not close it unseen.
    this.isClickMaskerToClose = false;
    for (const { node } of [this.ui.sellBtn, this.ui.placeBtn]) node.active = false;
    const info = data?.info;
    const row = info && FishLO.get(info.code);
    if (!info || !row) return;
    const { ui } = this;
    this.drawHead(info, row);
    ui.fishModel.data = info.code;
    this.placeModel();
    const isRubbish = row.type === FishType.Rubbish;
    ui.lb_fish_type.string = i18n(row.typeName);
    ui.lb_tag_desc.string = i18n(isRubbish ? '无属性加成' : '长度  :');
    ui.lb_size.string = isRubbish ? '' : centimetres(info.size);
    ui.lb_size.node.active = !isRubbish;
    ui.ruler.node.active = !isRubbish;
    const record = FishingModule.Ins.fishingHistoryInfoMap.get(info.code)?.maxSize ?? 0;
    ui.ruler.data = { size: info.size, record };
    ui.fishDesc.string = i18n(row.desc1);
    this.drawPrice(row, isRubbish);
    ui.tankGift.string = giftWords(row.code);
    if (info.isNewHandBook || info.isNewSize) AudioMgr.Ins.playSound(AudioConfig.UI_Reward_Get);
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.sellBtn, this.onSell);
    this.onTap(ui.placeBtn, this.onPlace);
    this.onTap(ui.fishTouch, () =>
      UIMgr.Ins.open(FishSimpleDescView, UILayerType.View, { fishCode: ui.fishModel.data }),
    );
    this.hear(FishingModule.Ins, FishingEventType.FishingCommitOrderSuccess, () => {
      PopMgr.Ins.addMidMsg(i18n('提交订单成功'));
      this.close();
    });
    this.turning ??= tween(ui.img_guang).by(2, { angle: 360 }).set({ angle: 0 }).repeatForever();
    this.turning.start();
    ui.boxImg.play(LIGHT_EFFECT, false, true);
  }

  override removeEvents(): void {
    this.turning?.stop();
    this.buttonTween?.stop();
  }

  override onOpenAnimationCompleted(): void {
    this.buttonTween?.stop();
    this.buttonTween = tween(this.root)
      .delay(BUTTON_DELAY)
      .call(() => this.showButton())
      .start();
  }

  /** Auto fishing stops if the player leaves the catch on the hook, as it can't cast again. */
  override onClose(): void {
    if (!this.isDecided) FishingModule.Ins.hostFishing = false;
  }

  private showButton(): void {
    const { actionButton } = this;
    this.isClickMaskerToClose = true;
    if (!actionButton) return;
    actionButton.active = true;
    this.buttonTween = tween(actionButton).set({ opacity: 0 }).to(0.12, { opacity: 255 }).start();
  }

  private drawHead(info: Fish_GameDef_S2C, { name, color }: FishLO): void {
    const { fishName, fishRateImg, fishNewImg, node_newRecord } = this.ui;
    const quality = COLOR_2_RATE_NAME_IMAGE[color] ?? '';
    fishRateImg.node.active = quality !== '';
    fishRateImg.source = quality;
    fishName.string = i18n(name);
    fishName.node.color = COLOR_2_FONT_COLOR[color];
    node_newRecord.active = info.isNewSize;
    fishNewImg.node.active = info.isNewHandBook;
    if (!info.isNewHandBook) return;
    fishNewImg.source = `resources/spine/newui/${NEW_EFFECT}/${NEW_EFFECT}`;
    fishNewImg.play(NEW_EFFECT, false, true);
  }

  /** A fish with a price is sold or handed in for an order; one without moves into the tank. */
  private drawPrice({ basePrice }: FishLO, isRubbish: boolean): void {
    const { ui } = this;
    const price = basePrice?.[0];
    const isOrder = FishingModule.Ins.checkIsCanOrderCommit();
    ui.sellBtn.string = i18n(isOrder ? '提交订单' : '出 售');
    this.actionButton = price ? ui.sellBtn.node : isRubbish ? undefined : ui.placeBtn.node;
    ui.node_sell_item.active = price !== undefined && !isOrder;
    if (!price) return;
    ui.sellRewardIcon.source = EntityDataLoader.Ins.iconOf(price);
    ui.sellRewardNum.string = `X${price[2]}`;
  }

  /** Centres the model. Those without `xoffset` have their origin at the left end. */
  private placeModel(): void {
    const { node, data } = this.ui.fishModel;
    node.x = FishLO.get(data)?.xoffset ? 0 : (-node.width * node.scaleY) / 2;
  }

  private onSell(): void {
    const store = FishingModule.Ins;
    this.isDecided = true;
    if (store.checkIsCanOrderCommit()) store.commitFish();
    else store.sellFish(true);
    this.close();
  }

  private onPlace(): void {
    const store = FishingModule.Ins;
    if (store.fishList.length < constNumber('FishingFishMaxNum')) {
      this.isDecided = true;
      store.placeFish();
      this.close();
      return;
    }
    PopMgr.Ins.addMidMsg(i18n('鱼缸已满'));
    this.close();
    UIMgr.Ins.open(FishingBoxChangeView, UILayerType.View);
  }
}
