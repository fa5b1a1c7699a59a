import { ActivityModule } from '#module/activity/ActivityModule';

/** Starts an activity in the store, with its configuration and the player's progress. */
export function runActivity(code: number, config: unknown, data: object): void {
  ActivityModule.Ins.setInfo(code, { code, endDt: 4e9, config: JSON.stringify(config) });
  ActivityModule.Ins.setData(code, data);
}
