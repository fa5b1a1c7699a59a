import { flagPictures } from '#component/guild/flagPictures';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { type FlagChoice, partOf, titleOf, unlockOf } from '../flagChoices';
import { GuildModule, GuildModuleEventType } from '../GuildModule';

/** A background or an emblem to choose for the flag. */
export class GuildAvatarSelectItem extends BaseItemRender<FlagChoice> {
  private readonly ui = this.parts({
    cur_avatar_bg: GameSprite,
    cur_avatar: GameSprite,
    select_img: Node,
    cur_guild_name: Label,
    lock: Node,
  });

  get select(): boolean {
    return this.data.isSelected;
  }
  set select(value: boolean) {
    if (!this.data) return;
    this.data.isSelected = value;
    this.redraw();
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.choose);
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { ground, emblem } = flagPictures(partOf(data));
    const isBackground = data.guildIconCfg !== undefined;
    ui.cur_avatar_bg.source = isBackground ? ground : '';
    ui.cur_avatar.source = isBackground ? '' : emblem;
    ui.cur_guild_name.string = titleOf(data);
    ui.select_img.active = data.isSelected;
    const isLocked = unlockOf(data)?.isUnlock === false;
    ui.lock.active = isLocked;
    for (const { node } of [ui.cur_avatar_bg, ui.cur_avatar]) UIUtils.setGrey(node, isLocked);
  }

  private choose(): void {
    const { data } = this;
    if (!data || data.isSelected) return;
    this.select = true;
    const { SelectGuildAvatar, SelectGuildAvatarBg } = GuildModuleEventType;
    GuildModule.Ins.dispatchEvent(data.guildAvatarCfg ? SelectGuildAvatar : SelectGuildAvatarBg, data);
  }
}
