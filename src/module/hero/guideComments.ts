import { constJson } from '#config/constants';
import { HeroLO } from '#config/table/heroes';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { GuideCommentsType, SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

const RED_QUALITY = 6;
/** Last entry of the saved milestones. Without it, a used up list would be empty and be filled again. */
const END = -1;

/** Asks the player to review the game when a hero reaches a milestone, once per milestone and device. */
export function askForReview(
  { code, sectionLevel, starLevel }: Hero_GameDef_S2C,
  kind: GuideCommentsType,
): void {
  const isSection = kind === GuideCommentsType.PetSectionLevel;
  if (!isSection && HeroLO.get(code)?.color !== RED_QUALITY) return;
  const key = isSection ? 'sectionLevelArr' : 'starLevelArr';
  const reached = isSection ? sectionLevel : starLevel;
  const rows = constJson<readonly (readonly [kind: number, levels: readonly number[]])[]>('GuideComments');
  let isDue = false;
  for (const [rowKind, milestones] of rows) {
    if (rowKind !== kind) continue;
    const saved = UserCacheMgr.Ins.getData<number[]>(key, Array);
    const left = saved?.length ? saved : [...milestones, END];
    const rest = left.filter((level) => level !== reached);
    isDue ||= rest.length < left.length;
    if (rest.length < left.length || !saved?.length) UserCacheMgr.Ins.saveData(key, rest);
  }
  if (isDue) SDKMgr.Ins.dispatchEvent(SDKMgrEvents.GuideComments);
}
