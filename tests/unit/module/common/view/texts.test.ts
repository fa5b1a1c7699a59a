import { expect, it } from 'vitest';
import { entriesOf } from '#module/common/view/AnnouncementPanel';
import { sectionsOf } from '#module/common/view/CommonRulerHelperView';

it('parts rules into numbered sections', () => {
  const rows = [['Title', 1], ['one'], ['two', 0], ['', 0], ['three']] as const;
  expect(sectionsOf(rows)).toEqual([
    { lb_title: 'Title', content: 'one\ntwo\n', index: 1 },
    { lb_title: '', content: 'three\n', index: 2 },
  ]);
  expect(sectionsOf([...rows, []])).toHaveLength(3);
});

it('joins lines of an announcement into paragraphs, also across its title', () => {
  const rows = [
    { type: 4, desc: 'one', point: 0 },
    { type: 1, desc: 'News', point: 0 },
    { type: 4, desc: 'two', point: 0 },
    { type: 2, desc: 'Next', point: 2 },
    { type: 4, desc: 'three', point: 0 },
  ];
  expect(entriesOf(rows).map(({ desc }) => desc)).toEqual(['one\ntwo', 'Next', 'three']);
  expect(rows[0].desc).toBe('one');
});
