import { RuneUnlockLO } from '#config/table/gear';
import { HERO_RUNE_LEVEL, ITEM_COLOR_2_FRAME } from '#core/constant/ClientEnum';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { RuneModule, RuneModuleEventType } from '../RuneModule';
import type { RuneSlot } from '../RuneModuleEventType';
import { rowOfRune } from '../runeValues';
import { chooseRune } from './chooseRune';

/** Backgrounds of the three groups of places. */
const backgrounds = ['lan', 'hong', 'lv'].map((name) => `rune/ui/fuwen_img_fwk${name}`);
const GROUP_SIZE = 9;
const EMPTY_OPACITY = 130;

/** A place for a rune on a hero's page. */
export class RuneBaseItemComp extends BaseItemRender<RuneSlot> {
  private readonly ui = this.parts({
    ground: GameSprite,
    face: GrayEffect,
    icon: GameSprite,
    level: Label,
    add: Node,
    lock: Node,
    lockText: Label,
    ring: Node,
  });

  override onEnable(): void {
    super.onEnable();
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.handleTap);
  }

  /** The highlight: 255 shows it, 0 hides it. */
  setChooseType(opacity: number): void {
    this.ui.ring.opacity = opacity;
  }

  override dataChanged(): void {
    const { runeData, isMyself } = this.data;
    const { ui } = this;
    const button = this.getComponent(GameButton);
    if (button) button.enabled = isMyself || runeData !== undefined;
    ui.icon.node.active = ui.level.node.active = runeData !== undefined;
    ui.ground.node.opacity = runeData ? 255 : EMPTY_OPACITY;
    ui.add.active = ui.lock.active = ui.lockText.node.active = false;
    ui.face.enabled = false;
    NoticeMgr.Ins.removeNoticeImg(this.node);
    if (runeData) this.drawRune(runeData);
    else this.drawEmpty(this.data);
  }

  private drawRune(rune: Rune_GameDef_S2C): void {
    const { ground, icon, level } = this.ui;
    const row = rowOfRune(rune);
    ground.source = ITEM_COLOR_2_FRAME[row?.color ?? 0] || backgrounds[0];
    icon.source = row ? ResPathUtils.getShuzhiPath(row.icon) : '';
    level.string = HERO_RUNE_LEVEL[row?.level ?? 0] ?? String(row?.level ?? '');
  }

  private drawEmpty({ pos, isMyself, teamId }: RuneSlot): void {
    const { ground, add, lock, lockText, face } = this.ui;
    const runes = RuneModule.Ins;
    ground.source = backgrounds[Math.min(backgrounds.length - 1, Math.floor((pos - 1) / GROUP_SIZE))];
    if (isMyself && runes.isSlotOpen(pos)) {
      add.active = true;
      if (!teamId && runes.checkOneRuneBaseItemHaveRedpoint(pos)) NoticeMgr.Ins.addNoticeImg(this.node);
      return;
    }
    lock.active = true;
    const stage = RuneUnlockLO.get(pos)?.condition;
    const isNext = isMyself && stage === runes.nextSlotStage;
    face.enabled = !isNext;
    lockText.node.active = isNext;
    if (isNext) lockText.string = i18n('${0}关@slot', stage);
  }

  private handleTap(): void {
    const { data } = this;
    const { runeData, pos, isMyself } = data;
    const isOpen = isMyself && RuneModule.Ins.isSlotOpen(pos);
    if (runeData || isOpen) {
      this.setChooseType(runeData ? 255 : 0);
      RuneModule.Ins.dispatchEvent(RuneModuleEventType.chooseRuneEvent, data);
    }
    if (runeData || !isMyself) return;
    if (isOpen) chooseRune(data);
    else PopMgr.Ins.show(i18n('通关第${0}关解锁', RuneUnlockLO.get(pos)?.condition ?? 0));
  }
}
