import { Feature } from '#proxy/proto/CommonProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  type GetPublicPlayerDetailInfoR_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import type { Listener } from '#runtime/Listener';
import { CardCache } from './CardCache';
import { type PlayerEvents, PlayerModuleEventType } from './PlayerModuleEventType';

type Card = PublicPlayerInfo_PlayerInfo_S2C;
type Details = GetPublicPlayerDetailInfoR_PlayerInfo_S2C;

/** Cache key of a player's data. Each feature may show another of the player's teams. */
export function cardKey(playerId: number, moduleId = 0): string {
  return `${playerId}_${moduleId}`;
}

/** Loads and caches other players' data. Screens get it through events of `PlayerModule`. */
export class PlayerCards {
  readonly cards = new CardCache<Card>();
  private readonly details = new CardCache<Details>();

  constructor(private readonly store: Listener<PlayerEvents>) {}

  getCard(playerId: number, moduleId: number, seconds: number, extra: unknown[]): Card | undefined {
    const key = cardKey(playerId, moduleId);
    const card = this.cards.getFresh(key, seconds);
    if (card) this.store.dispatchEvent(PlayerModuleEventType.onPublicPlayerInfoR, card, ...extra);
    else if (this.cards.mustAsk(key)) {
      PlayerInfoProxy.Ins.GetPublicPlayerRequest({ playerId, moduleId }, [moduleId, ...extra]);
    }
    return card;
  }

  onCard(card: Card, [moduleId, ...extra]: unknown[]): void {
    const playerId = card.baseInfo?.playerId;
    if (playerId) this.cards.put(cardKey(playerId, Number(moduleId ?? 0)), card);
    this.store.dispatchEvent(PlayerModuleEventType.onPublicPlayerInfoR, card, ...extra);
  }

  getDetails(playerId: number, moduleId: number, seconds: number, extra: unknown[]): Details | undefined {
    const key = cardKey(playerId, moduleId);
    const details = this.details.getFresh(key, seconds);
    if (details) {
      this.store.dispatchEvent(PlayerModuleEventType.onGetPublicPlayerDetailInfoR, details, ...extra);
    } else if (this.details.mustAsk(key)) {
      const args = [playerId, moduleId, ...extra];
      PlayerInfoProxy.Ins.GetPublicPlayerDetailInfoRequest({ playerId, moduleId }, args);
    }
    return details;
  }

  onDetails(reply: Details, [playerId, moduleId, ...extra]: unknown[]): void {
    // A late reply has lost its arguments, and with them the player's id.
    if (playerId) this.details.put(cardKey(Number(playerId), Number(moduleId)), reply);
    this.store.dispatchEvent(PlayerModuleEventType.onGetPublicPlayerDetailInfoR, reply, ...extra);
  }

  /** Equipment of one sort of a player's team, from the details that were loaded for a feature. */
  getWorn(playerId: number, sort: number, moduleId: number) {
    const info = this.details.entries.get(cardKey(playerId, moduleId))?.info;
    if (!info) return null;
    return sort === Feature.HeroArtifact ? info.detailInfo?.heroArtifactList : undefined;
  }

  /** Updates the base records in the cache. Players who weren't there are added without heroes. */
  onBaseInfos(infos: Iterable<BaseInfo_GameDef_S2C>, args: unknown[]): void {
    for (const baseInfo of infos) {
      if (!baseInfo.playerId) continue;
      const key = cardKey(baseInfo.playerId);
      const card = this.cards.entries.get(key)?.info ?? new PublicPlayerInfo_PlayerInfo_S2C();
      this.cards.put(key, Object.assign(card, { baseInfo }));
    }
    this.store.dispatchEvent(PlayerModuleEventType.onMutilPublicPlayerInfoR, infos, ...args);
  }
}
