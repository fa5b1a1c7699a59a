import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { isLastRound, type Stand } from '#rules/growth/adventure';

/** Last stage with a milestone of its own in the usage statistics. */
const LAST_MILESTONE_STAGE = 4;

/** Reports the start of the very first battle to the usage statistics. */
export function reportStart({ stage, round }: Stand): void {
  if (stage === 1 && round === 1) SDKMgr.Ins.nodeRecord(ReportType.Challenge1_1);
}

/** Reports a victory to the usage statistics. In the first stages, some rounds have milestones of their own. */
export function reportWin(stand: Stand): void {
  const { stage, round } = stand;
  if (stage > LAST_MILESTONE_STAGE) SDKMgr.Ins.nodeRecord(ReportType.ChallengeSucc, { section: stage });
  else if (stage === LAST_MILESTONE_STAGE) {
    if (isLastRound(stand)) SDKMgr.Ins.nodeRecord(ReportType.Challenge4Succ);
  } else {
    const node = ReportType[`Challenge${stage}_${round}Succ` as keyof typeof ReportType];
    if (node) SDKMgr.Ins.nodeRecord(node);
  }
}
