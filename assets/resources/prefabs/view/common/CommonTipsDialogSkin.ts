import { hugPanel } from '../../../../component/hugPanel';
import { button, checkBox, column, group, look, richText, row, text } from '../../../../kit';

const WIDTH = 620;
const TEXT_WIDTH = WIDTH - 110;

const adButton = button('btn_ad', '', { kind: 'green', size: [300, 80], icon: 'icon/film-frames' });
const adWords = adButton.children?.at(-1);
if (adWords) adWords.name = 'btn_adv_label';

export default hugPanel(
  'commonTipsDialog',
  { width: WIDTH, title: '提 示', titleName: 'titleLb', top: 96, close: false, gap: 32 },
  [
    richText('lbWithImage', '', { maxWidth: TEXT_WIDTH, fontSize: 28, align: 'center' }),
    text('lb_tips_2', '', { size: [TEXT_WIDTH, 34], overflow: 'wrap', fontSize: 22, color: look.quiet }),
    group('gp_cb', { size: [TEXT_WIDTH, 60] }, [checkBox('cb_tips', '今日不再提示', { x: -125 })]),
    row('buttons', { size: [WIDTH - 40, 84], gap: 24 }, [
      button('btn_cancle', '取消', { size: [236, 84] }),
      button('btn_confirm', '确定', { kind: 'gold', size: [236, 84] }),
    ]),
    column('btn_ad_box', { size: [400, 116], gap: 4 }, [
      adButton,
      text('lb_ad2', '', { size: [TEXT_WIDTH, 28], fontSize: 20, color: look.quiet }),
    ]),
  ],
);
