import { PlayerLevelUpgradeLO } from '#config/table/player';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import type { Component } from '#engine/scene/Component';
import { GameButton } from '#extension/game/GameButton';
import type { ItemBag } from '#framework/view/list/itemBag';
import { ListItemRenderComponent } from '#framework/view/list/ListItemRenderComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BtnFuncCompoment } from '#framework/view/widget/BtnFuncCompoment';
import { EntityType } from '#proxy/proto/CommonProto';
import type { BaseInfo_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  PlayerInfo_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { avatarPicture } from './avatarPicture';

export interface PlayerHeadData {
  baseInfo?: BaseInfo_GameDef_S2C | PlayerInfo_PlayerInfo_S2C;
  /** Replaces `baseInfo`: the head then requests the player's card. */
  playerId?: number;
  heroList?: readonly Hero_GameDef_S2C[];
  /** Called on a tap, which then doesn't open the player's card. */
  useAutoCB?: (data: PlayerHeadData) => void;
}

type Card = PublicPlayerInfo_PlayerInfo_S2C;

/** What heads need from the player's store. Set by the player feature. */
export const playerHeads = {
  own: (): PlayerInfo_PlayerInfo_S2C | undefined => undefined,
  vipLevel: (): number => 0,
  /** Requests a player's card, unless the last one is younger than `_maxAge` seconds. */
  askCard: (_playerId: number, _maxAge: number, _asker: string): void => {},
  /** Calls back with each card that arrives. The returned function stops that. */
  hearCards:
    (_hear: (card: Card) => void): (() => void) =>
    () => {},
};

/** Opens another player's card, or the player's own page. `options`: see `PlayerHeadDataComponent`. */
export function showPlayerCard(
  playerId: number,
  options: { readonly blockArrest?: boolean; readonly blockArrestTips?: string } = {},
): void {
  if (playerId === playerHeads.own()?.playerId) UIMgr.Ins.open('PlayerInfoPanel', UILayerType.View);
  else UIMgr.Ins.open('OtherPlayerInfoPanel', UILayerType.View, { playerId, ...options });
}

/** Opens the page of VIP levels. Set by the recharge feature. */
export const vipPage = { open: (): void => PopMgr.Ins.show(i18n('暂未开启')) };

/** Seconds for which a card needn't be requested again. */
const CARD_LIFETIME = 60;
const HERO_PLACES = 6;

/**
 * A player as all screens show them: picture, level and whatever else the prefab binds. With only an id, the head
 * requests the player's card. A tap opens the card.
 */
export class PlayerHeadDataComponent extends ListItemRenderComponent<PlayerHeadData | undefined> {
  /** Passed to the other player's card: whether it refuses to catch them as a pet, and the reason that it shows. */
  blockArrest = false;
  blockArrestTips = i18n('无法抓捕宠物');
  private tappable = true;
  /** Id of the player who is shown, if any. */
  private drawn: number | undefined;
  private stopHearing: (() => void) | undefined;

  get clickHead(): boolean {
    return this.tappable;
  }
  set clickHead(value: boolean) {
    this.tappable = value;
    // Without the blocker, the cell or panel below gets the tap.
    for (const type of [GameButton, BtnFuncCompoment, BlockInputEvents]) {
      const component = this.getComponent<Component>(type);
      if (component) component.enabled = value;
    }
  }

  override onEnable(): void {
    super.onEnable();
    this.stopHearing = playerHeads.hearCards((card) => this.onCard(card));
    this.askCard();
  }

  override onDisable(): void {
    super.onDisable();
    this.stopHearing?.();
  }

  override dataChanged(): void {
    const { player } = this;
    // The previous player disappears at once, before the next one's card has arrived.
    const isOther = this.drawn !== undefined && this.id !== this.drawn;
    if (player || isOther) {
      this.drawn = player?.playerId;
      super.dataChanged();
    }
    this.askCard();
  }

  // --- what a prefab can bind ---

  imgBg(): ItemBag {
    return { source: '' };
  }

  avatar(): ItemBag {
    return { source: this.player ? avatarPicture(this.player.avatar) : '' };
  }

  imgFrame(): ItemBag {
    return { source: '' };
  }

  level(): ItemBag {
    return { string: this.player ? (this.player.level ?? 0) : '' };
  }

  vipLevel(): ItemBag {
    return { string: this.isOwn ? playerHeads.vipLevel() : 0 };
  }

  fightCap(): ItemBag {
    return { string: this.player?.fightCap ?? 0 };
  }

  playerName(): ItemBag {
    return { string: this.player?.name ?? '' };
  }

  playerId(): ItemBag {
    return { string: this.player?.playerId ?? 0 };
  }

  exp(): ItemBag {
    return { string: this.ownExp };
  }

  expText(): ItemBag {
    const { needed } = this;
    return { string: needed === undefined ? '' : `${this.ownExp}/${needed}` };
  }

  maxExp(): ItemBag | undefined {
    const { needed } = this;
    return needed === undefined ? undefined : { string: needed };
  }

  expProgress(): ItemBag {
    const { needed } = this;
    return { active: needed !== undefined, progress: needed ? this.ownExp / needed : 0 };
  }

  guildName(): ItemBag {
    const { player } = this;
    const name = player && 'guild' in player ? player.guild?.name : undefined;
    return { string: shownGuildName(name) || i18n('暂无联盟') };
  }

  /** Six places; those without a hero are marked. */
  heros(): ItemBag | undefined {
    const heroes = this.data?.heroList?.filter(({ code }) => code);
    if (!heroes) return undefined;
    return {
      dataProvider: Array.from({ length: HERO_PLACES }, (_, i) => {
        const hero = heroes[i];
        return { vo: hero && (this.isOwn ? hero : asKind(hero)), chosen: !hero };
      }),
    };
  }

  lb_server(): ItemBag {
    const { player } = this;
    return { string: `S${(player && 'serverId' in player && player.serverId) || ''}` };
  }

  // --- what a tap can do ---

  showDetail(): void {
    const { data, id, blockArrest, blockArrestTips } = this;
    if (!data) return;
    if (data.useAutoCB) data.useAutoCB(data);
    else if (id) showPlayerCard(id, { blockArrest, blockArrestTips });
  }

  openVip(): void {
    vipPage.open();
  }

  openModifyAvatar(): void {
    UIMgr.Ins.open('ModifyAvatarPanel', UILayerType.View);
  }

  private get player(): PlayerHeadData['baseInfo'] {
    return this.data?.baseInfo;
  }

  private get id(): number | undefined {
    return this.data?.playerId || this.player?.playerId;
  }

  private get isOwn(): boolean {
    const own = playerHeads.own()?.playerId;
    return own !== undefined && this.player?.playerId === own;
  }

  private get ownExp(): number {
    return (this.isOwn && playerHeads.own()?.exp) || 0;
  }

  /** Experience that the player's level needs. */
  private get needed(): number | undefined {
    return PlayerLevelUpgradeLO.get(this.player?.level ?? 0)?.exp;
  }

  /** Requests the player's card where only the id is known. */
  private askCard(): void {
    const { playerId, baseInfo } = this.data ?? {};
    if (playerId && !baseInfo) playerHeads.askCard(playerId, CARD_LIFETIME, this.node.uuid);
  }

  private onCard({ baseInfo, heroList }: Card): void {
    const { data, id } = this;
    if (!data || !id || baseInfo?.playerId !== id) return;
    Object.assign(data, { baseInfo, heroList });
    this.dataChanged();
  }
}

/** Another player's hero shows as one of its kind, not as an owned piece. The card itself is shared and stays as it is. */
function asKind(hero: Hero_GameDef_S2C): Hero_GameDef_S2C {
  const copy = Object.assign(Object.create(Object.getPrototypeOf(hero)) as Hero_GameDef_S2C, hero);
  return Object.assign(copy, { uuid: '', type: EntityType.EEntityTypeHero });
}
