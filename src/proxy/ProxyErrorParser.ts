import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { type ErrorParser, SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { LogMgr } from '#runtime/LogMgr';

/** Tells the player why the server refused something. Codes that mean nothing to a player are only logged. */
export class ProxyErrorParser implements ErrorParser {
  error(module: number, cmd: number, err: number): void {
    const row = ErrorCodeLO.get(err);
    if (row && row.showServerMsg > 0) {
      PopMgr.Ins.show(row.errorStr);
      return;
    }
    const socket = SocketMgr.Ins;
    LogMgr.logWarning(`${socket.getModuleName(module)} ${socket.getCmdName(module, cmd)} refused: ${err}`);
  }
}
