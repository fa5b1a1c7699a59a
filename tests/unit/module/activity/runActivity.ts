import { ActivityModule } from '#module/activity/ActivityModule';

/** The activity runs, with these parameters and the player's part in it. */
export function runActivity(code: number, config: unknown, data: object): void {
  ActivityModule.Ins.setInfo(code, { code, endDt: 4e9, config: JSON.stringify(config) });
  ActivityModule.Ins.setData(code, data);
}
