import { ConfigParser } from '#config/ConfigParser';
import { ConifgParserEventType } from '#config/ConifgParserEventType';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { LoginStageType } from '#core/agent/LoginStageType';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { DataFile } from './DataFile';

/** Events of the main tables' parser, each with the step that it reports to the statistics. */
const reportedEvents: readonly [ConifgParserEventType, ReportType][] = [
  [ConifgParserEventType.Start, ReportType.ParseConfigStart],
  [ConifgParserEventType.ReadTabelError, ReportType.ParseConfigReadTabelError],
  [ConifgParserEventType.TsNotMatch, ReportType.ParseConfigTsNotMatch],
  [ConifgParserEventType.Complete, ReportType.ParseConfigComplete],
];

const report = (node: ReportType) => SDKMgr.Ins.nodeRecord(node);

/** Loads the data tables: the few that the login needs, and the main ones of the game. */
export class TableFiles {
  private readonly preload = new DataFile(
    () => 'preload_config',
    () => 'login/config/preload_config',
  );
  private readonly main = new DataFile(
    () => 'config',
    () => ResPathUtils.getConfigPath('config'),
  );

  loadPreload(done: (isLoaded: boolean) => void): void {
    report(ReportType.LoadPreConfig);
    this.preload.load((bytes) => {
      if (bytes) report(ReportType.LoadPreConfigDone);
      const parser = new PreloadConfigParser();
      const isLoaded =
        bytes !== undefined &&
        this.preload.read(bytes, (reader) => parser.writeBinaryDataImmediately(reader));
      if (isLoaded) report(ReportType.ParsePreConfigDone);
      done(isLoaded);
    });
  }

  /** Prefetches the main tables while the player looks at the login. */
  fetchMain(): void {
    this.main.fetch();
  }

  /** Loads the main tables. A table's rows are parsed when they are first used. */
  loadMain(onStage: (stage: LoginStageType) => void, done: (isLoaded: boolean) => void): void {
    const onTry = () => {
      onStage(LoginStageType.LoadConfig);
      report(ReportType.LoadConfig);
    };
    this.main.load((bytes) => {
      if (!bytes) {
        done(false);
        return;
      }
      report(ReportType.LoadConfigDone);
      onStage(LoginStageType.LoadConfigZip);
      done(this.main.read(bytes, (reader) => this.register(reader, onStage)));
    }, onTry);
  }

  private register(reader: BinaryReader, onStage: (stage: LoginStageType) => void): boolean {
    report(ReportType.LoadConfigZipDone);
    onStage(LoginStageType.ConfigParsingInit);
    const parser = new ConfigParser();
    report(ReportType.LoadConfigParserInid);
    for (const [event, node] of reportedEvents) parser.addListener(event, () => report(node));
    onStage(LoginStageType.ConfigParsing);
    return parser.writeBinaryDataWhenRead(reader);
  }
}
