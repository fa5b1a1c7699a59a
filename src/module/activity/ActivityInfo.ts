import type { Activity_Activity_S2C } from '#proxy/proto/ActivityProto';
import { tryReadJson } from '#runtime/tryReadJson';

/** An activity as the server announces it. `config` is JSON, or already parsed. */
export type Announced = Partial<Omit<Activity_Activity_S2C, 'config'>> & {
  config?: string | readonly unknown[];
};

/** An announced activity: its time, configuration and parameters. */
export class ActivityInfo {
  code = 0;
  /** The activity of which this one is an edition; 0: none. */
  typeCode = 0;
  /** Server seconds. */
  startDt = 0;
  endDt = 0;
  /** Nested lists, read by position: `ActivityModule.Ins.read` gives them types. */
  config: readonly unknown[] = [];
  /** JSON of further parameters. */
  content = '';
  /** Product name of purchases in this activity. */
  productName = '';

  /** Takes over the given members. An unreadable `config` leaves the previous one. */
  update({ config, ...record }: Announced): void {
    for (const [name, value] of Object.entries(record)) {
      if (value !== undefined && name in this) Object.assign(this, { [name]: value });
    }
    this.config = tryReadJson<readonly unknown[]>(config) ?? this.config;
  }
}
