import type { TextPair } from '../core/i18n/useText';
import type { CatalogPage } from './common/catalogPage';

export interface CatalogItem {
  id: string;
  title: TextPair;
  /** The module of the page runs when somebody first opens it. */
  page: () => CatalogPage;
}

export interface CatalogGroup {
  title: TextPair;
  items: readonly CatalogItem[];
}

export const CATALOG_GROUPS: readonly CatalogGroup[] = [
  {
    title: ['基础', 'ພື້ນຖານ'],
    items: [
      {
        id: 'colors',
        title: ['色彩与表面', 'ສີ ແລະ ພື້ນຜິວ'],
        page: () =>
          (require('./colors/ColorSurfaceCatalog') as typeof import('./colors/ColorSurfaceCatalog'))
            .ColorSurfaceCatalog,
      },
      {
        id: 'typography',
        title: ['字体与排版', 'ຕົວອັກສອນ'],
        page: () =>
          (
            require('./typography/TypographyCatalog') as typeof import('./typography/TypographyCatalog')
          ).TypographyCatalog,
      },
      {
        id: 'layout',
        title: ['布局与间距', 'ໂຄງສ້າງ ແລະ ໄລຍະຫ່າງ'],
        page: () =>
          (require('./layout/LayoutCatalog') as typeof import('./layout/LayoutCatalog'))
            .LayoutCatalog,
      },
    ],
  },
  {
    title: ['内容与操作', 'ເນື້ອຫາ ແລະ ການດຳເນີນການ'],
    items: [
      {
        id: 'all-buttons',
        title: ['按钮', 'ປຸ່ມ'],
        page: () =>
          (require('./buttons/ButtonCatalog') as typeof import('./buttons/ButtonCatalog'))
            .ButtonCatalog,
      },
      {
        id: 'cards',
        title: ['卡片', 'ບັດ'],
        page: () =>
          (require('./cards/CardCatalog') as typeof import('./cards/CardCatalog')).CardCatalog,
      },
      {
        id: 'lists',
        title: ['列表与列表项', 'ລາຍການ ແລະ ແຖວລາຍການ'],
        page: () =>
          (require('./lists/ListCatalog') as typeof import('./lists/ListCatalog')).ListCatalog,
      },
      {
        id: 'all-forms',
        title: ['表单与输入', 'ແບບຟອມ ແລະ ການປ້ອນ'],
        page: () =>
          (require('./forms/FormCatalog') as typeof import('./forms/FormCatalog')).FormCatalog,
      },
    ],
  },
  {
    title: ['导航与反馈', 'ການນຳທາງ ແລະ ສະຖານະ'],
    items: [
      {
        id: 'navigation',
        title: ['导航', 'ການນຳທາງ'],
        page: () =>
          (
            require('./navigation/NavigationCatalog') as typeof import('./navigation/NavigationCatalog')
          ).NavigationCatalog,
      },
      {
        id: 'overlays',
        title: ['弹窗、抽屉与选择', 'ກ່ອງ ແລະ ການເລືອກ'],
        page: () =>
          (require('./overlays/OverlayCatalog') as typeof import('./overlays/OverlayCatalog'))
            .OverlayCatalog,
      },
      {
        id: 'feedback',
        title: ['反馈与状态', 'ຂໍ້ຄວາມ ແລະ ສະຖານະ'],
        page: () =>
          (require('./feedback/FeedbackCatalog') as typeof import('./feedback/FeedbackCatalog'))
            .FeedbackCatalog,
      },
      {
        id: 'interaction',
        title: ['交互与动效', 'ການໂຕ້ຕອບ ແລະ ການເຄື່ອນໄຫວ'],
        page: () =>
          (
            require('./interaction/InteractionCatalog') as typeof import('./interaction/InteractionCatalog')
          ).InteractionCatalog,
      },
    ],
  },
];
