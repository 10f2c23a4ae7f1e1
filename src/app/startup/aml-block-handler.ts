import { Service, inject } from '@angular/core';
import { filter } from 'rxjs';
import { UserInfoService } from '../core/user/user-info-service';
import { AmlService } from '../registration/aml/aml-service';
import { HomeNavigation } from './home-navigation';

/**
 * If a user is blocked during their visit, leads them to the home page and shows the questionnaire on the source
 * of their money.
 */
@Service()
export class AmlBlockHandler {
  private readonly aml = inject(AmlService);
  private readonly home = inject(HomeNavigation);
  private readonly userInfo = inject(UserInfoService);

  /** Call this only once. */
  init(): void {
    const blocks = this.userInfo.getAmlBlockedChangeSubject().pipe(filter((isBlocked) => isBlocked));
    blocks.subscribe(() => void this.showQuestionnaire());
  }

  private async showQuestionnaire(): Promise<void> {
    await this.home.goHome('root');
    await this.aml.openAMLPopup();
  }
}
