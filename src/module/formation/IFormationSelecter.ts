import type { FormationState, Places, Wish } from '#component/hero/HeroFormationChangePosItemComp';
import type { FormationHero } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import type { PutDown, PutOn } from '#component/hero/putOnAndDown';
import type { RequestGate } from '#extension/socket/RequestGate';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** The rules of a team for the formation editor, and the requests that change the team. */
export interface IFormationSelecter {
  /** For the team's changes. The editor lets taps on heroes wait here for the answer to the last one. */
  readonly gate: RequestGate;
  /** Place of each member by its uuid. */
  getUuid2PosMap(): Places;
  /** Heroes to choose from, of a profession or with 0 of all. */
  getHeroShowLists(profession: number): Hero_GameDef_S2C[];
  /**
   * Called when the player wants to add or remove a hero, and no change is pending. An event of the hero store then
   * confirms the change.
   */
  tryPutOnHero(wish: Wish): void;
  tryPutDownHero(uuid: string): void;
  /** Adds or removes a hero while the editor doesn't show the team. Does nothing if only the player can decide how. */
  putOnUnseen(wish: Wish): void;
  putDownUnseen(uuid: string): void;
  /** Called when the editor shows a change, to send it to the server. */
  onHeroPutOn(uuid: string, state: FormationState, extra: PutOn & { pos: number }): void;
  onHeroPutDown(uuid: string, confirmation: PutDown): void;
  onHeroSwap(first: number, second: number, state: FormationState): void;
  /** The hero's record in this team, if it differs from that of the hero store. */
  getHeroInfoFunc?(uuid: string): Partial<FormationHero> | undefined;
  /** The team's strength as a text. */
  getFightCap?(): string;
  /** Called when the player selects this team. */
  onTeamItemClick?(): void;
  /** Height of the gap above the hero list. */
  getHeroListTopWidget?(): number;
  isLongClickTipsShow?(): boolean;
  onLongClick?(uuid: string): void;
  /** Whether a long press on this hero opens its details. */
  needLongClickTips?(uuid: string): boolean;
}
