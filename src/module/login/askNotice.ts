import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { outsideLanguage } from '#extension/game/languageVariant';
import { httpParams } from '#extension/http/HttpMgr';
import { tryReadJson } from '#runtime/tryReadJson';

/** Requests the operator's notice to all players. Passes undefined if there is none, or no reply. */
export function askNotice(done: (notice: string | undefined) => void): void {
  const params = httpParams({ action: 'game_notice', game_notice: '0', language: outsideLanguage() });
  GameHttp.get(HostType.Center, params, (error, text) => done(error ? undefined : noticeIn(text)));
}

function noticeIn(text: string | undefined): string | undefined {
  const reply = tryReadJson<{ status?: number; notice?: string }>(text);
  return reply?.status === 1 ? reply.notice : undefined;
}
