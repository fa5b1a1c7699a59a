import {
  caption,
  clip,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  fill,
  group,
  INNER,
  picture,
} from '../../../component';

const SIDE = 800;

export default eventPage(
  'ActView34',
  [
    clip('content', { ...fill([EVENT_BODY, 32, EVENT_FOOT + 8, 32]), radius: 28 }, [
      picture('item1', '', { size: [SIDE, SIDE * 1.25] }),
      group('coming', { size: [INNER, 400] }, [
        picture('comingGlow', 'kit/glow', { size: [460, 460], y: 60 }),
        picture('comingIcon', '', { size: [220, 220], y: 60 }),
        caption('comingName', '', { size: [540, 84], y: -120, fontSize: 56, outline: 4 }),
      ]),
    ]),
  ],
  undefined,
  '活动开启倒计时:',
);
