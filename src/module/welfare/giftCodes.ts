import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { httpParams } from '#extension/http/HttpMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { tryReadJson } from '#runtime/tryReadJson';

interface Answer {
  readonly success?: number;
  /** Why the code was refused. */
  readonly msg?: string;
}

/** Exchanges a gift code. The gift comes by mail. `done` gets undefined if there was no readable answer. */
export function exchangeCode(code: string, done: (answer: Answer | undefined) => void): void {
  const { platform, selectServer } = AgentMgr.Ins;
  const params = httpParams({
    action: 'get_code',
    player_id: String(PlayerModule.Ins.playerInfo?.playerId),
    code_id: code,
    platform,
    area: String(selectServer?.s_id ?? ''),
  });
  GameHttp.get(HostType.ExchangeCode, params, (error, text) =>
    done(error ? undefined : (tryReadJson<Answer>(text) ?? undefined)),
  );
}
