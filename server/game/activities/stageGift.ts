import { EntityType } from '#proxy/proto/CommonProto';
import { passReward } from '#rules/growth/earnings';
import { own as adventureOf } from '../adventure/state';
import type { Amount } from '../entities';
import type { Act } from './Act';

/** For `keeps` of activities that pay by the player's stage. */
export interface PaidByStage {
  /** 0: not known yet. */
  stage: number;
}

/** Prizes are told in two figures: 1234 is 1200. */
function plain(num: number): number {
  const unit = 10 ** Math.max(0, Math.floor(Math.log10(num)) - 1);
  return Math.max(1, Math.round(num / unit) * unit);
}

/**
 * Such a share of what the player's stage gives of a thing. The stage is that at which the run began for him, or what a
 * board shows and what it pays would part.
 */
export function stageGift(act: Act<PaidByStage>, code: number, share: number): Amount {
  act.own.stage ||= Math.max(1, adventureOf(act.player).record);
  const known = passReward(act.own.stage).find(([, thing]) => thing === code);
  const [type, , num] = known ?? [EntityType.EEntityTypeItem, code, 0];
  return [type, code, num ? plain(num * share) : 1];
}
