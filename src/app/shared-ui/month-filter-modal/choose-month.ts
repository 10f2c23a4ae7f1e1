import type { Modals } from '../../core/overlays/modals';

/** Lets the user choose one of the last months, the current one first. Returns nothing if no month is chosen. */
export async function chooseMonth(
  modals: Modals,
  numberOfMonths: number,
  selectedMonth: Date | null,
): Promise<Date | null | undefined> {
  const now = new Date();
  const months = Array.from(
    { length: numberOfMonths },
    (_, ago) => new Date(now.getFullYear(), now.getMonth() - ago, 1),
  );
  const modal = await modals.open(async () => {
    const { MonthFilterModal } = await import('bundles/every-visit');
    return {
      component: MonthFilterModal,
      componentProps: { months, selectedMonth },
      cssClass: 'custom-modal limits-modal',
    };
  });
  return (await modal?.onDidDismiss<Date | null>())?.data;
}

/** The platform's format for months: yyyymm. */
export const monthNumber = (month: Date): number => 100 * month.getFullYear() + month.getMonth() + 1;
