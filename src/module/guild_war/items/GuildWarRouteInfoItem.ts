import { HeroLine } from '#component/hero/HeroLine';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { GuildModule } from '#module/guild/GuildModule';
import { isMe } from '#module/player/isMe';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { mayRecruit } from '#rules/guild/rights';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import type { GuildWarRouteInfoItemVo } from '../types/GuildWarEventType';

/** A member on a road with their team. Officers can send members to another road. */
export class GuildWarRouteInfoItem extends BaseItemRender<GuildWarRouteInfoItemVo> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    order_lb: Label,
    playerHead: PlayerHeadDataComponent,
    name_lb: Label,
    fightcap_lb: Label,
    heroes: HeroLine,
    change_route_btn: GameButton,
  });

  /** The menu of roads opens beside this button. */
  get button(): GameButton {
    return this.ui.change_route_btn;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.button, () =>
      GuildWarModule.Ins.dispatchEvent(GuildWarEventType.SelectChangeRouteOperateBtn, this),
    );
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, heroList } = this.data.entityInfo;
    const isOwn = isMe(baseInfo?.playerId);
    ui.itemBg.source = isOwn ? 'kit/card_gold' : 'kit/card';
    ui.order_lb.string = String(this.data.index);
    if (baseInfo) ui.playerHead.data = { baseInfo };
    ui.name_lb.string = baseInfo?.name ?? '';
    ui.fightcap_lb.string = NumberFormatUtils.formatNumStyle1(baseInfo?.fightCap ?? 0);
    // A tap on a hero shows it as its owner has trained it.
    const owner = { playerId: baseInfo?.playerId, moduleId: Feature.GuildWar };
    ui.heroes.heroes = [...heroList].map((hero) => ({
      ...hero,
      ...owner,
      type: EntityType.EEntityTypeHero,
      num: 1,
    }));
    this.button.node.active = mayRecruit(GuildModule.Ins.position);
  }
}
