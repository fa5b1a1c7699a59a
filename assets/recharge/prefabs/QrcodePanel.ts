import { type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import { GameSprite } from '#extension/game/GameSprite';
import { closeButton, picture, text } from '../../component';

const [WIDTH, HEIGHT] = [480, 560];

const body: NodeSpec = {
  name: 'body',
  size: [WIDTH, HEIGHT],
  children: [
    {
      name: 'frame',
      size: [WIDTH, HEIGHT],
      parts: [use(GameSprite, { source: 'recharge/ui/qrcode_img_bg', type: SpriteType.Sliced })],
    },
    picture('img_qrCode', '', { y: 24, size: [400, 400] }),
    text('lb_hint', '请用手机扫码支付', { y: -224, size: [400, 48], fontSize: 28 }),
    closeButton(),
  ],
};

export default { name: 'qrcodePanel', size: [WIDTH, HEIGHT], children: [body] } satisfies NodeSpec;
