import { GuildWarBattleStatus as Status } from '../types/GuildWarType';
import { EntityFSM } from './EntityFSM';
import type { SoldierEntity } from './SoldierEntity';
import { SoldierFightEndState } from './states/SoldierFightEndState';
import { SoldierFightingState } from './states/SoldierFightingState';
import { SoldierOverState } from './states/SoldierOverState';
import { SoldierStartState } from './states/SoldierStartState';
import { SoldierWaitingState } from './states/SoldierWaitingState';

export class SoldierFSM extends EntityFSM<SoldierEntity> {
  constructor() {
    super({
      [Status.Waiting]: new SoldierWaitingState(),
      [Status.Start]: new SoldierStartState(),
      [Status.Fighting]: new SoldierFightingState(),
      [Status.FightEnd]: new SoldierFightEndState(),
      [Status.Over]: new SoldierOverState(),
    });
  }
}
