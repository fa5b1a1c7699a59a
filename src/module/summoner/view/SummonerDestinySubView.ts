import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { SummonerDestinyLO } from '#config/table/player';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import type { Costs } from '#rules/growth/costs';
import { destinyGifts } from '#rules/growth/summonerGifts';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { SummonerDestinyList } from '../components/SummonerDestinyList';
import type { DestinyStation } from '../items/SummonerDestinyItem';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { SummonerUtils } from '../SummonerUtils';
import { summonerRequests } from '../summonerRequests';
import { SummonerBattleSkillSetPanel, SummonerDestinyAttrPanel } from '../views';

const EFFECT = 'ui_tianming_jihuo';
/** Seconds after which the effect counts as over, even if it never loaded. */
const EFFECT_TIMEOUT = 2;

/** The destiny book: a long path of pages that the summoner learns one after the other. */
export class SummonerDestinySubView extends BaseView {
  override skinName = 'summoner/prefabs/subViews/summonerDestinySubView';
  private readonly ui = this.parts({
    content: SummonerDestinyList,
    allAttrBtn: GameButton,
    setSkillBtn: GameButton,
    activeBtn: ColorCostBtnComponent,
    allLearned: Node,
    resourceBar: ResourceBarComponent,
    activeEffect: GameSpine,
  });
  /** Timeout of a learned page's effect; undefined while no effect plays. */
  private effectTimeout: Tween<Node> | undefined;

  override updateView(): void {
    this.endEffect();
    this.ui.setSkillBtn.node.active = SummonerUtils.isCanOperateBattleSkill();
    this.draw();
    this.ui.content.scrollToIndex(this.current, 0);
    const things = this.costsOf(1).map(([type, code]) => [type, code, false] as const);
    this.ui.resourceBar.setData({ data: things });
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.allAttrBtn, this.showAllAttributes);
    this.onTap(ui.setSkillBtn, () => UIMgr.Ins.open(SummonerBattleSkillSetPanel, UILayerType.View));
    this.onTap(ui.activeBtn, this.onActivate);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.ActivateDestinyRResponse, this.onActivated);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.onChanged);
    showDot(this, NoticeType.Summoner_Destiny_Active, ui.activeBtn.node);
  }

  override onClose(): void {
    this.endEffect();
  }

  private get level(): number {
    return SummonerModule.Ins.info?.destinyLevel ?? 0;
  }

  /** Index of the next page, or of the last one once all are learned. */
  private get current(): number {
    return SummonerUtils.isDestinyMax() ? this.level - 1 : this.level;
  }

  private costsOf(level: number): Costs {
    return readJson(SummonerDestinyLO.get(level)?.costs);
  }

  private draw(): void {
    const { ui, level } = this;
    ui.content.dataProvider = SummonerDestinyLO.store.getValues().map(
      (cfg): DestinyStation => ({
        cfg,
        actived: cfg.code <= level,
        selected: cfg.code === level + 1,
      }),
    );
    const isMax = SummonerUtils.isDestinyMax();
    ui.activeBtn.node.active = !isMax;
    ui.allLearned.active = isMax;
    if (!isMax) ui.activeBtn.costs = this.costsOf(level + 1);
  }

  private onActivate(): void {
    if (this.effectTimeout) return;
    const next = this.level + 1;
    if (EntityDataLoader.Ins.checkEnough(this.costsOf(next), true, EntityGetWayType.Panel))
      summonerRequests.activateDestiny(next);
  }

  private onActivated(_reply: unknown, asked: unknown, level: unknown): void {
    const { source } = (asked ?? {}) as { source?: SummonerProxyCallEnum };
    if (source === SummonerProxyCallEnum.ActivateDestinyAnim) this.playEffect(Number(level));
  }

  /** Redraws after any change of the record, except while a page is being learned: its effect comes first. */
  private onChanged(): void {
    if (!this.effectTimeout && !summonerRequests.destinyGate.asked.size) this.draw();
  }

  /** Plays the effect of a page, and then draws the page as learned. */
  private playEffect(level: number): void {
    const { content, activeEffect } = this.ui;
    const index = level - 1;
    const place = content.getItemPos(index);
    this.endEffect();
    if (!place) {
      this.onEffectEnd();
      return;
    }
    if (!content.isItemShow(index)) content.scrollToIndex(index, 0);
    const { node } = activeEffect;
    const parent = node.parent ?? this.root;
    node.position = parent.toLocal(content.itemContent.toWorld(place));
    node.scale = readJson(SummonerDestinyLO.get(level)?.desSkill)?.length ? 1 : 0.5;
    node.active = true;
    content.scrollView.enabled = false;
    activeEffect.source = `summoner/ui/spine/${EFFECT}/${EFFECT}`;
    activeEffect.play(EFFECT, false, true);
    activeEffect.setCompleteListener(() => this.onEffectEnd());
    this.effectTimeout = tween(node)
      .delay(EFFECT_TIMEOUT)
      .call(() => this.onEffectEnd())
      .start();
  }

  private onEffectEnd(): void {
    this.endEffect();
    this.draw();
    const { content } = this.ui;
    const next = this.current;
    const [here, before] = [content.getItemPos(next), content.getItemPos(next - 1)];
    // The view doesn't scroll back up if the next station is higher than the last one.
    if (here && before && -here.y > -before.y) content.scrollToIndex(next);
  }

  private endEffect(): void {
    const { activeEffect, content } = this.ui;
    this.effectTimeout?.stop();
    this.effectTimeout = undefined;
    activeEffect.setCompleteListener(undefined);
    activeEffect.node.active = false;
    content.scrollView.enabled = true;
  }

  private showAllAttributes(): void {
    if (summonerRequests.destinyGate.mustWait()) return;
    const gifts = destinyGifts(this.level);
    if (gifts.length) UIMgr.Ins.open(SummonerDestinyAttrPanel, UILayerType.View, { attrDic: new Map(gifts) });
    else PopMgr.Ins.show(i18n('暂无已激活属性'));
  }
}
