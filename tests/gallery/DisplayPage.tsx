/*
 * Lays out the widgets that mostly show things, each with fixed data chosen to bring out its
 * variants, such as a picture that cannot be loaded or a contact without a name. Two signals hold
 * what can change here, the selected period and the drawn signature; writing to either renders the
 * page again. The signature is printed in shortened form, which lets a test see that drawing and
 * erasing reach the form. The buttons at the end open a web page and receipts on top of this one.
 */
import { signal } from '@preact/signals';
import type { PromotedItem } from '../../src/engagement/ads/PromotedItem';
import { ActionItemTile } from '../../src/engagement/promotions/ActionItemTile';
import { AdZone } from '../../src/engagement/promotions/AdZone';
import { ProfitItemView } from '../../src/engagement/promotions/ProfitItemView';
import { AudioPlayButton } from '../../src/widgets/audio/AudioPlayButton';
import { openWebPage } from '../../src/widgets/browser/openWebPage';
import { ChipBand } from '../../src/widgets/choices/ChipBand';
import { SegmentedTabs } from '../../src/widgets/choices/SegmentedTabs';
import { showReceiptView } from '../../src/widgets/documents/showReceiptView';
import { FavoriteRow } from '../../src/widgets/favorites/FavoriteRow';
import { PickedFileTile } from '../../src/widgets/fields/PickedFileTile';
import { SignatureBox } from '../../src/widgets/fields/SignatureBox';
import { PageHeader } from '../../src/widgets/frames/PageHeader';
import { PageScaffold } from '../../src/widgets/frames/PageScaffold';
import { AppImage } from '../../src/widgets/images/AppImage';
import { ItemIcon } from '../../src/widgets/images/ItemIcon';
import { ResumeAmountComponent } from '../../src/widgets/sections/ResumeAmountComponent';
import { SectionTitle } from '../../src/widgets/sections/SectionTitle';
import { SeparatorLine } from '../../src/widgets/sections/SeparatorLine';
import { SkeletonBox } from '../../src/widgets/skeletons/SkeletonBox';
import { SkeletonParagraph } from '../../src/widgets/skeletons/SkeletonParagraph';
import { SkeletonShimmer } from '../../src/widgets/skeletons/SkeletonShimmer';
import styles from './gallery.module.css';
import { sample } from './samples';
import { silence } from './silence';

/**
 * Has to be one of the segment keys below, or no tab would be selected at the start.
 */
const period = signal('LAST_TRANSACTION');
/**
 * Holds the whole image address, but the page prints its first 22 characters. That is the length
 * of the prefix data:image/png;base64, so any drawn PNG prints the same text and an empty
 * signature prints nothing.
 */
const signature = signal('');

/**
 * Made once for the module, so the play button keeps the same source when the page renders again.
 */
const recording = silence(75);

/**
 * One sample for each way of naming a picture: a bare file name, an address with its own scheme, a
 * web address, a path to an asset and a name without an extension. Names under .invalid are
 * reserved and never resolve, so that web picture is sure to fail. Each string is also the key of
 * its image and must be there once.
 */
const PICTURES = [
  'icbank-7.jpg',
  'icbank-8.jpg',
  'zui://unknown',
  'https://shop.invalid/photo.jpg',
  'assets/v1/svg/market.svg',
  'assets/v1/svg/corvane-update.svg',
  'corvane-bank',
];

/** What pages show rather than ask. */
export function DisplayPage() {
  // Months count from 0 in a Date, so 2030, 2, 12 is 12 March 2030. The second offer has neither
  // title nor action, to show a tile with the bare minimum. The media path serves as the key of
  // the tiles further down, so two offers must not share one.
  const offers: PromotedItem[] = [
    {
      title: sample('5 Go la nuit', '5 GB at night'),
      media: 'assets/v1/svg/baobab.svg',
      endDate: new Date(2030, 2, 12),
      action: { ussd: '*123#' },
      extra: { actiontext: sample('J’active', 'Activate') },
    },
    { media: 'assets/v1/svg/meerkats.svg', endDate: new Date(2030, 2, 30) },
  ];
  // The contact icons get a name, a blank name with an avatar, and nothing at all, which covers
  // the ways a contact can be incomplete. The advertising zone takes a function that loads its
  // offers, while the grid below it is handed finished tiles made from the same offers.
  return (
    <PageScaffold header={<PageHeader title={sample('Mes paiements', 'My payments')} />}>
      <SegmentedTabs
        label={sample('Période', 'Period')}
        segments={[
          { key: 'LAST_TRANSACTION', label: sample('Dernières opérations', 'Latest payments') },
          { key: 'RECURRENT', label: sample('Paiements réguliers', 'Regular payments') },
        ]}
        selectedKey={period.value}
        onChange={(key) => {
          // Moves the selected tab and nothing else; no list on this page depends on the period.
          period.value = key;
        }}
      />
      <div class={styles.card}>
        <div class={styles.pictures}>
          {PICTURES.map((source) => (
            <AppImage key={source} source={source} size={40} />
          ))}
          <AppImage source="assets/v1/svg/corvane-update.svg" size={40} color="var(--color-primary)" />
          <ItemIcon contact={{ name: 'Naledi Kgosi' }} />
          <ItemIcon contact={{ name: ' ', avatar: 'user-corvane.png' }} />
          <ItemIcon contact={{}} />
        </div>
      </div>
      <div class={styles.card}>
        <ResumeAmountComponent
          icon="icon-nerio-choix-montant"
          label={sample('Montant envoyé', 'Amount sent')}
          amount={250}
        />
        <ResumeAmountComponent icon="depot-money" label={sample('Frais', 'Fee')} amount={2.5} />
        <SeparatorLine withOr />
        <SeparatorLine />
      </div>
      <section>
        <SectionTitle
          title={sample('Boutiques proches', 'Shops nearby')}
          actionLabel={sample('Voir tout', 'See all')}
          onTap={() => {}}
        />
        <SkeletonShimmer>
          <div class={styles.row}>
            <SkeletonBox width={56} height={56} />
            <div class={styles.contactsLoading}>
              <SkeletonParagraph lines={2} />
            </div>
          </div>
        </SkeletonShimmer>
      </section>
      <AdZone load={async () => offers} />
      <ProfitItemView
        isGrid
        hideTitle
        items={offers.map((item) => <ActionItemTile key={item.media} item={item} />)}
      />
      <div class={styles.card}>
        <SignatureBox
          label={sample('Votre signature', 'Your signature')}
          onChange={(image) => {
            // Called with the new image after drawing and with empty text after erasing, so the
            // printed value follows both.
            signature.value = image;
          }}
        />
        <div class={styles.pictures}>
          <PickedFileTile
            file={{ kind: 'document', name: 'facture-mars.pdf' }}
            onTap={() => {}}
            onRemove={() => {}}
          />
          <PickedFileTile onTap={() => {}} />
        </div>
        <output>{signature.value.slice(0, 22)}</output>
      </div>
      <ChipBand
        chips={[
          { text: sample('5 Go la nuit', '5 GB at night'), color: '#2d7fa8' },
          { text: sample('Appels illimités', 'Unlimited calls'), color: '#2e8b63' },
          { text: 'Netvo', color: '#b4568f' },
        ]}
      />
      <div class={styles.card}>
        <AudioPlayButton source={recording} />
        <FavoriteRow
          icon="favoris"
          favorite={{ key: 'FAVS', value: '71 00 00 02', name: 'Thabo Moeti' }}
          onTap={() => {}}
        />
      </div>
      <div class={styles.openers}>
        <button type="button" onClick={() => void openWebPage('https://partner.example/offers')}>
          web
        </button>
        <button type="button" onClick={() => void showReceiptView({ service: 'BILL' })}>
          document
        </button>
        <button type="button" onClick={() => void showReceiptView({ service: 'BROKEN' })}>
          broken
        </button>
      </div>
    </PageScaffold>
  );
}
