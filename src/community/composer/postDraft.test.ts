import { NEW_DRAFT, postBody } from './postDraft';

test('a post says only what was chosen', () => {
  const plain = { assetId: 'a', caption: '  ', altText: '' };
  expect(postBody({ ...NEW_DRAFT, text: ' ' }, [plain])).toStrictEqual({
    content: null,
    visibility: 'followers',
    media_ids: ['a'],
  });
  const draft = { text: ' 你好 ', visibility: 'public', layout: 'list', place: '万象' } as const;
  expect(postBody(draft, [plain, { assetId: 'b', caption: ' 河 ', altText: ' ' }])).toStrictEqual({
    content: '你好',
    visibility: 'public',
    media_ids: ['a', 'b'],
    location_name: '万象',
    media_layout: 'list',
    media_details: [{ asset_id: 'b', caption: '河', alt_text: null }],
  });
});
