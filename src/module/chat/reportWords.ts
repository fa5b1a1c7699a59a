import { HostType } from '#core/agent/HostType';
import type { CHAT_JUBAO_TYPE } from '#core/constant/gameCodes';
import { GameHttp } from '#core/http/GameHttp';
import { PopMgr } from '#framework/view/PopMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';

interface Report {
  readonly type: (typeof CHAT_JUBAO_TYPE)[keyof typeof CHAT_JUBAO_TYPE];
  readonly content: string;
  /** Author of the text. */
  readonly from: { readonly id: number; readonly name: string };
}

/** Reports a text by another player to the game's operators. */
export function reportWords({ type, content, from }: Report, onDone?: () => void): void {
  const { playerId = '', name = '' } = PlayerModule.Ins.playerInfo ?? {};
  const fields = {
    action: 'set_reportMsgApi',
    from_id: from.id,
    from_name: from.name,
    type,
    from_content: content,
    report_id: playerId,
    report_name: name,
  };
  const params = new Dictionary<string, string>();
  for (const [key, value] of Object.entries(fields)) params.add(key, String(value));
  GameHttp.get(HostType.GameCenter, params, (error) => {
    PopMgr.Ins.addMidMsg(i18n(error ? '举报失败' : '举报成功'));
    if (!error) onDone?.();
  });
}
