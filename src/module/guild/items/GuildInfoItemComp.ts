import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { GuildFlag } from '#component/guild/GuildFlag';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildModule } from '../GuildModule';
import { GuildModuleEventType, type GuildRow } from '../GuildModuleEventType';
import { guildRequests } from '../guildRequests';
import { isFull, isTooWeakFor, joinFault, memberLimit } from '../joinRules';

const short = (value: number) => NumberFormatUtils.formatNumStyle1(value);

/** A guild that the player could join, with the button for it. */
export class GuildInfoItemComp extends BaseItemRender<GuildRow> {
  private readonly ui = this.parts({
    rowBg: GameSprite,
    flag: GuildFlag,
    nameLb: Label,
    playerCountLb: Label,
    fightCapLb: Label,
    applyBtn: CommonButtonComponent,
    requireBtn: ColorCostBtnComponent,
    selectImg: Node,
  });

  get select(): boolean {
    return this.data.selectStatus;
  }
  set select(value: boolean) {
    this.data.selectStatus = value;
    this.redraw();
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () =>
      GuildModule.Ins.dispatchEvent(GuildModuleEventType.SelectGuildInfoItem, this),
    );
    this.onTap(this.ui.applyBtn, this.apply);
    this.onTap(this.ui.requireBtn, this.apply);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { guildInfo: guild, applied, selectStatus, index } = this.data;
    ui.selectImg.active = selectStatus;
    ui.rowBg.enabled = index % 2 === 0;
    ui.flag.data = guild;
    ui.nameLb.string = shownGuildName(guild.name);
    ui.playerCountLb.string = `${guild.num}/${memberLimit(guild.level)}`;
    ui.fightCapLb.string = short(guild.fightCap);
    this.drawButton(guild, applied);
  }

  private drawButton(guild: GuildRow['guildInfo'], isApplied: boolean): void {
    const { applyBtn, requireBtn } = this.ui;
    const minPower = guild.requireInfo?.requireFightCap ?? 0;
    const isOpen = !isApplied && !isFull(guild);
    const needsPower = isOpen && minPower > 0;
    applyBtn.node.active = !needsPower;
    requireBtn.node.active = needsPower;
    if (needsPower) {
      requireBtn.color = BTN_COLOR.PURPLE;
      requireBtn.string = i18n('加入');
      requireBtn.writeCost('', i18n('要求战力${0}', short(minPower)));
      requireBtn.isGrey = isTooWeakFor(guild);
      return;
    }
    applyBtn.color = isApplied ? BTN_COLOR.BLUE : BTN_COLOR.YELLOW;
    applyBtn.string = i18n(isApplied ? '取消' : isOpen ? '加入' : '人数已满');
    applyBtn.isGrey = !isApplied && !isOpen;
  }

  private apply(): void {
    const { guildInfo, applied } = this.data;
    const fault = applied ? undefined : joinFault(guildInfo);
    if (fault) PopMgr.Ins.show(fault);
    else guildRequests.operate(applied ? GuildOperationType.CancelJoin : GuildOperationType.Join, guildInfo);
  }
}
