import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** What other features have to say on the crystal screen. Each puts itself in. */
export const crystalGuests = {
  /** The tutorial: whether the list must stand still. The screen asks again whenever it is updated. */
  holdsList: (): boolean => false,
  /** The tutorial looks for its next step: the screen has opened, or its list or an animation has come to rest. */
  onRest: (): void => {},
  /** Recruiting marks chips that came in place of a hero whom the player already has. */
  markChips: (_reward: BaseEntityDataLoader): void => {},
};
