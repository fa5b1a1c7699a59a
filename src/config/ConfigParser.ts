import { clock } from '#runtime/Clock';
import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { ConfigParserOutVo } from './ConfigParserOutVo';
import { ConifgParserEventType } from './ConifgParserEventType';
import { mainTables } from './mainTables';
import { RowBlock } from './row/RowBlock';
import type { TableClass } from './row/Table';
import { tableError } from './row/tableError';
import { TableFileParser } from './TableFileParser';

/** A table that is being read over several frames. */
interface Job {
  readonly table: TableClass;
  readonly block: RowBlock;
  /** Number of rows left. */
  count: number;
}

/** Reads the main file, all at once or spread over several frames. */
export class ConfigParser extends TableFileParser {
  /** Version and branch of the last file that was read. */
  static version = 0;
  static branch: string | undefined;

  protected readonly tables = mainTables;
  private readonly _out = new ConfigParserOutVo();
  private _buffer: BinaryReader | undefined;
  private _doneHandler: (() => void) | undefined;
  /** Column weights to read in a second, and the minimum to which that may fall. */
  private _speed = 0;
  private _minSpeed = 0;
  private job: Job | undefined;
  /** Number of tables begun. */
  private begunTables = 0;

  /**
   * Reads the tables in the late pass of the coming frames. `speed` adapts to how long the frames take; it is
   * counted in weights of columns a second, as rows of different tables cost different times.
   */
  writeBinaryData(reader: BinaryReader, doneHandler?: () => void, speed = 300000, minSpeed = 30000): void {
    this.clearTables();
    this._buffer = reader;
    this._doneHandler = doneHandler;
    this._speed = speed;
    this._minSpeed = minSpeed;
    UpdateMgr.addLateUpdateHandler(this);
    try {
      this.readHeader(reader);
      this.dispatchEvent(ConifgParserEventType.Start);
    } catch {
      this.endEarly();
    }
  }

  onLateUpdate(dt: number): void {
    const frame = 1 / clock.frameRate;
    const time = Math.min(dt, 5 * frame);
    const pace = time > 1.2 * frame ? 1 / 1.2 : 1.2;
    this._speed = Math.max(Math.floor(this._speed * pace), this._minSpeed);
    let budget = Math.max(1, Math.floor(time * this._speed));
    while (budget > 0) {
      this.job ??= this.nextJob();
      if (!this.job) return;
      budget -= this.readRows(this.job, budget);
    }
  }

  protected override onHeader(version: number, branch: string): void {
    ConfigParser.version = version;
    ConfigParser.branch = branch;
  }

  /** The next table, or nothing when the work has ended. */
  private nextJob(): Job | undefined {
    const reader = this._buffer as BinaryReader;
    const table = this.tables[this.begunTables++];
    if (!table) {
      this.finish();
      return undefined;
    }
    try {
      const [byteLength, count] = [reader.readInt(), reader.readInt()];
      return { table, block: new RowBlock(reader.readBytes(byteLength), table), count };
    } catch {
      this.endEarly();
      return undefined;
    }
  }

  /** The file ends before the tables do. */
  private endEarly(): void {
    this.logError('读取数据发生错误，配置表和ts不同步。');
    this.dispatchEvent(ConifgParserEventType.TsNotMatch);
    UpdateMgr.removeLateUpdateHandler(this);
  }

  /** Reads rows of a table within the budget, at least one. Returns the weight that was read. */
  private readRows(job: Job, budget: number): number {
    const { _out: out } = this;
    try {
      job.table.parse(job.block, budget, job.count, out);
    } catch (error) {
      // The next table can still be read, as each has its own bytes.
      this.job = undefined;
      this.logError(tableError(job.table.name), error);
      this.dispatchEvent(ConifgParserEventType.ReadTabelError);
      return 0;
    }
    job.count -= out.doCount;
    if (job.count <= 0) this.job = undefined;
    return out.doRow;
  }

  private finish(): void {
    this.dispatchEvent(ConifgParserEventType.Complete);
    UpdateMgr.removeLateUpdateHandler(this);
    this._doneHandler?.();
    this.clearListeners();
  }
}
