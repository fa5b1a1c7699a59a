import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { isLastRound, type Stand } from '#rules/growth/adventure';

/** The stage from which on the report only tells how far the player has come. */
const LATER = 4;

/** The very first battle is a milestone before it is won. */
export function reportStart({ stage, round }: Stand): void {
  if (stage === 1 && round === 1) SDKMgr.Ins.nodeRecord(ReportType.Challenge1_1);
}

/** The first rounds of all are milestones of their own, as far as the report knows them. */
export function reportWin(stand: Stand): void {
  const { stage, round } = stand;
  if (stage > LATER) SDKMgr.Ins.nodeRecord(ReportType.ChallengeSucc, { section: stage });
  else if (stage === LATER) {
    if (isLastRound(stand)) SDKMgr.Ins.nodeRecord(ReportType.Challenge4Succ);
  } else {
    const node = ReportType[`Challenge${stage}_${round}Succ` as keyof typeof ReportType];
    if (node) SDKMgr.Ins.nodeRecord(node);
  }
}
