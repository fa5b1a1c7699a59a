import { GuildWarBattleStatus as Status } from '../types/GuildWarType';
import { EntityFSM } from './EntityFSM';
import { TowerEndState } from './states/TowerEndState';
import { TowerOverState } from './states/TowerOverState';
import { TowerWaitingState } from './states/TowerWaitingState';
import type { TowerEntity } from './TowerEntity';

/** Until its fight is decided a tower only stands there. */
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
