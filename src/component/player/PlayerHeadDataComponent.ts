import { PlayerLevelUpgradeLO } from '#config/table/player';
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
  /** In place of the record: the head asks for the player's card. */
  playerId?: number;
  heroList?: readonly Hero_GameDef_S2C[];
  /** A tap calls it and opens no card. */
  useAutoCB?: (data: PlayerHeadData) => void;
}

type Card = PublicPlayerInfo_PlayerInfo_S2C;

/** What heads ask of the player's store, which puts itself in. */
export const playerHeads = {
  own: (): PlayerInfo_PlayerInfo_S2C | undefined => undefined,
  vipLevel: (): number => 0,
  /** Asks for a card that is younger than so many seconds. */
  askCard: (_playerId: number, _seconds: number, _asker: string): void => {},
  /** Hears every card that comes, until the answer is called. */
  hearCards:
    (_hear: (card: Card) => void): (() => void) =>
    () => {},
};

/** Handed in by the recharge: opens the page of VIP levels. */
export const vipPage = { open: (): void => PopMgr.Ins.show(i18n('暂未开启')) };

/** Seconds for which a card is good enough. */
const FRESH = 60;
const HEROES = 6;

/**
 * A player wherever one is shown: picture, level and what else the prefab binds. Given only an id it asks for the
 * player's card. A tap opens the card.
 */
export class PlayerHeadDataComponent extends ListItemRenderComponent<PlayerHeadData | undefined> {
  /** Handed to the other player's card, which then refuses to catch a pet, and says why. */
  blockArrest = false;
  blockArrestTips = i18n('无法抓捕宠物');
  private tappable = true;
  /** Who is to be seen, if anybody. */
  private drawn: number | undefined;
  private stopHearing: (() => void) | undefined;

  get clickHead(): boolean {
    return this.tappable;
  }
  set clickHead(value: boolean) {
    this.tappable = value;
    for (const type of [GameButton, BtnFuncCompoment]) {
      const component = this.getComponent<GameButton | BtnFuncCompoment>(type);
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
    const { player, data } = this;
    // Nobody is shown as the one who was here before, not even until the card comes.
    const isOther = data?.playerId && this.drawn !== undefined && data.playerId !== this.drawn;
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
      dataProvider: Array.from({ length: HEROES }, (_, i) => {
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
    else if (id && id === playerHeads.own()?.playerId) UIMgr.Ins.open('PlayerInfoPanel', UILayerType.View);
    else if (id) {
      UIMgr.Ins.open('OtherPlayerInfoPanel', UILayerType.View, {
        playerId: id,
        blockArrest,
        blockArrestTips,
      });
    }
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

  /** Experience that the player's level asks for. */
  private get needed(): number | undefined {
    return PlayerLevelUpgradeLO.get(this.player?.level ?? 0)?.exp;
  }

  /** A card that is still fresh comes at once. */
  private askCard(): void {
    const { playerId, baseInfo } = this.data ?? {};
    if (playerId && !baseInfo) playerHeads.askCard(playerId, FRESH, this.node.uuid);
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
