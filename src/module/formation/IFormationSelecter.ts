import type { FormationState, Places, Wish } from '#component/hero/HeroFormationChangePosItemComp';
import type { FormationHero } from '#component/hero/HeroFormationViewHeroFormationItemComponent';
import type { PutDown, PutOn } from '#component/hero/putOnAndDown';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What the formation editor asks of a team, and what it tells it to do. Made for the team with this number. */
export interface IFormationSelecter {
  /** Where everybody stands. */
  getUuid2PosMap(): Places;
  /** Whom the player may choose from; 0: of all professions. */
  getHeroShowLists(profession: number): Hero_GameDef_S2C[];
  /** The player wants somebody in, or out. What comes of it is told by the hero store. */
  tryPutOnHero(wish: Wish): void;
  tryPutDownHero(uuid: string): void;
  /** It is done on the screen; now for good. */
  onHeroPutOn(uuid: string, state: FormationState, extra: PutOn & { pos: number }): void;
  onHeroPutDown(uuid: string, confirmation: PutDown): void;
  onHeroSwap(first: number, second: number, state: FormationState): void;
  /** How the team has a hero, when that is not as the player has him. */
  getHeroInfoFunc?(uuid: string): Partial<FormationHero> | undefined;
  /** What the team is worth, as a text. */
  getFightCap?(): string;
  /** It has become the edited one. */
  onTeamItemClick?(): void;
  /** The room above the hero list. */
  getHeroListTopWidget?(): number;
  isLongClickTipsShow?(): boolean;
  onLongClick?(uuid: string): void;
  /** Whether a long press on this hero tells anything. */
  needLongClickTips?(uuid: string): boolean;
}
