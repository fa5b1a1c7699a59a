import { BTN_COLOR } from '#core/constant/ClientEnum';
import type { ButtonData } from '#extension/game/CommonButtonComponent';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

/** Where somebody who has lost can become stronger. */
export interface StrongWay {
  readonly module: Feature;
  readonly picture: string;
  readonly buttonData: ButtonData;
  clickFunc(): void;
}

/** `go` leads from the result to a feature. */
export function strongWays(go: (feature: Feature) => void): StrongWay[] {
  const way = (module: Feature, label: string, picture: string): StrongWay => ({
    module,
    picture,
    buttonData: { label, color: BTN_COLOR.YELLOW },
    clickFunc: () => go(module),
  });
  return [way(Feature.Hero, i18n('角色'), 'icon/lion'), way(Feature.Equip, i18n('装备'), 'icon/shield')];
}
