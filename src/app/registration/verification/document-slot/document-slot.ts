import { Component, booleanAttribute, computed, effect, inject, input, model, signal } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { CameraService } from '../../../core/device/camera-service';
import { UtilsService } from '../../../core/device/utils-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import {
  type DocumentFile,
  DocumentConverter,
  MAX_DOCUMENT_SIZE,
  MAX_PRINT_SIZE,
} from '../document-converter';

/** Field for one side of a document. Takes a photo or a file, and shows a preview of what will be sent. */
@Component({
  selector: 'qz-document-slot',
  imports: [IonSpinner, TranslatePipe],
  templateUrl: './document-slot.html',
  styleUrl: './document-slot.css',
  host: { role: 'group', '[attr.aria-label]': 'label()' },
})
export class DocumentSlot implements FormValueControl<DocumentFile | null> {
  readonly value = model<DocumentFile | null>(null);
  readonly label = input.required<string>();
  /** The front camera ("user") or the back camera ("environment"). */
  readonly camera = input<'user' | 'environment'>('environment');

  /** For documents with small print, which must stay legible. */
  readonly isPrint = input(false, { transform: booleanAttribute });

  /** Set while a photo is processed. If the form was sent now, the photo would be missing. */
  readonly isBusy = signal(false);

  protected readonly isNative = inject(UtilsService).isNative();
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly error = signal<'msg_empty' | 'msg_unreadable' | 'msg_invalid_size' | null>(null);
  protected readonly picture = signal<string | null>(null);
  /** Size in bytes from which a file is too large. */
  protected readonly limit = computed(() => (this.isPrint() ? MAX_PRINT_SIZE : MAX_DOCUMENT_SIZE));
  private readonly device = inject(CameraService);
  private readonly converter = inject(DocumentConverter);

  constructor() {
    effect((onCleanup) => {
      const file = this.value();
      if (!file || file.type === 'pdf') return;
      const address = URL.createObjectURL(file.blob);
      this.picture.set(address);
      onCleanup(() => {
        this.picture.set(null);
        URL.revokeObjectURL(address);
      });
    });
  }

  protected async takePhoto(): Promise<void> {
    const photo = await this.device.takePhoto();
    if (photo) await this.take(photo);
  }

  protected async choose({ files }: HTMLInputElement): Promise<void> {
    const [file] = files ?? [];
    if (file) await this.take(file, file.name);
  }

  private async take(blob: Blob, name?: string): Promise<void> {
    this.error.set(blob.size ? null : 'msg_empty');
    if (!blob.size) return;
    this.isBusy.set(true);
    try {
      const file = await (this.isPrint()
        ? this.converter.readPrint(blob, name)
        : this.converter.read(blob, name));
      if (file.blob.size < this.limit()) this.value.set({ ...file, blob: await copyToMemory(file.blob) });
      else this.error.set('msg_invalid_size');
    } catch {
      this.error.set('msg_unreadable');
    }
    this.isBusy.set(false);
  }
}

/** Copies the file into memory, as the original can be moved or changed before it is sent. */
async function copyToMemory(file: Blob): Promise<Blob> {
  return new Blob([await file.arrayBuffer()], { type: file.type });
}
