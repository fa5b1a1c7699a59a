import type { Activity_Activity_S2C } from '#proxy/proto/ActivityProto';
import { tryReadJson } from '#runtime/tryReadJson';

/** An announcement as the server sends it, or with what it holds already read. */
export type Announced = Partial<Omit<Activity_Activity_S2C, 'config'>> & {
  config?: string | readonly unknown[];
};

/** What the server tells of an activity. */
export class ActivityInfo {
  code = 0;
  /** The activity that this is an edition of; 0: none. */
  typeCode = 0;
  /** Server seconds. */
  startDt = 0;
  endDt = 0;
  /** Nested lists, read by position: `ActivityModule.Ins.read` gives them types. */
  config: readonly unknown[] = [];
  /** JSON of further parameters. */
  content = '';
  /** What purchases made in it are called. */
  productName = '';

  /** Parameters that can't be read leave the ones before them. */
  update({ config, ...record }: Announced): void {
    for (const [name, value] of Object.entries(record)) {
      if (value !== undefined && name in this) Object.assign(this, { [name]: value });
    }
    this.config = tryReadJson<readonly unknown[]>(config) ?? this.config;
  }
}
