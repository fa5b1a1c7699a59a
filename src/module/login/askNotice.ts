import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { Dictionary } from '#framework/runtime/Dictionary';
import { readJson } from '#framework/runtime/readJson';

/** Asks for what the operator has to say to all players; nothing when there is none, or no answer. */
export function askNotice(done: (notice: string | undefined) => void): void {
  const params = new Dictionary<string, string | number>()
    .add('action', 'game_notice')
    .add('game_notice', '0')
    .add('language', 'cn');
  GameHttp.get(HostType.Center, params, (error, text) => done(error ? undefined : noticeIn(text)));
}

function noticeIn(text: string | undefined): string | undefined {
  try {
    const reply = readJson(text) as { status?: number; notice?: string } | undefined;
    return reply?.status === 1 ? reply.notice : undefined;
  } catch {
    return undefined;
  }
}
