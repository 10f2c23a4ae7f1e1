import { Service, inject } from '@angular/core';
import { combineLatest } from 'rxjs';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { FaceService } from '../core/theme/face-service';
import { ThemeService } from '../core/theme/theme-service';
import { ViewTypeService } from '../core/view-type/view-type-service';

/** Applies the operator's skin for the current theme and view type. */
@Service()
export class SkinChoice {
  private readonly parameters = inject(ParameterUtils);
  private readonly theme = inject(ThemeService);
  private readonly viewType = inject(ViewTypeService);
  private readonly face = inject(FaceService);

  init(): void {
    if (!this.parameters.getIcParameterValue('vudo2FaceUrl')) return;
    combineLatest([
      this.theme.getSelectedThemeIndexAsObservable(),
      this.viewType.getViewTypeAsObservable(),
    ]).subscribe(([theme, view]) => {
      const isSecondary = theme === 1;
      if (view === 'DESKTOP') this.face.updateDeskFace(isSecondary);
      else this.face.updateMobileFace(isSecondary);
    });
  }
}
