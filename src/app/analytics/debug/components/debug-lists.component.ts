import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { NoticeComponent, type NoticeType } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';

@Component({
  selector: 'vylo-debug-lists',
  imports: [
    AccordionComponent,
    EmergencyLineComponent,
    ListItemComponent,
    NoContentComponent,
    NoticeComponent,
    ProvidedByComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-lists.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugListsComponent {
  protected readonly texts = injectTexts();
  protected readonly noticeTypes: NoticeType[] = ['info', 'warning', 'error', 'success'];
}
