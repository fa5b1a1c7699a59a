import type { Action } from './Directory';
import { ReportLog } from './ReportLog';

/** Players' complaints about each other's messages, which are written to a file for the operator. */
export function complaintActions(folder: string): Record<string, Action> {
  const who = ['from_id', 'from_name', 'report_id', 'report_name'];
  const log = new ReportLog(`${folder}/complaints.log`, ['type', 'from_content', ...who]);
  return {
    set_reportMsgApi: {
      signed: true,
      answer(query) {
        log.add(query);
        return { success: 0 };
      },
    },
  };
}
