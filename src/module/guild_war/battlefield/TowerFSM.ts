import { GuildWarBattleStatus as Status } from '../types/GuildWarType';
import { EntityFSM } from './EntityFSM';
import { TowerEndState } from './states/TowerEndState';
import { TowerOverState } from './states/TowerOverState';
import { TowerWaitingState } from './states/TowerWaitingState';
import type { TowerEntity } from './TowerEntity';

/** A tower doesn't change until the fight on its road is decided. */
export class TowerFSM extends EntityFSM<TowerEntity> {
  constructor() {
    const standing = new TowerWaitingState();
    super({
      [Status.Waiting]: standing,
      [Status.Start]: standing,
      [Status.Fighting]: standing,
      [Status.FightEnd]: new TowerEndState(),
      [Status.Over]: new TowerOverState(),
    });
  }
}
