import type { Action } from './Directory';
import { ReportLog } from './ReportLog';

/** What players report of each other's words. Whoever runs the server reads it in a file. */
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
