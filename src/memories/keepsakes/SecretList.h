#pragma once
// His secrets, from the stories and from the chat: sealed, with a present to unwrap, or already read.
#include "common/TextByKey.h"
#include "engine/canvas/RowModel.h"
#include "masterdata/rules/CollectionRules.h"
#include "memories/MemoryPanel.h"
#include "memories/keepsakes/KeepsakePage.h"

namespace Drov {
class SecretList : public Drov::MemoryPanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowModel *rows READ Rows CONSTANT) // id, title, locked, claimed
    Q_PROPERTY(int tab MEMBER tab NOTIFY listChanged)
    Q_PROPERTY(int order READ OrderNumber NOTIFY listChanged)
    Q_PROPERTY(QString title READ Title CONSTANT)
public:
    enum SecretCategory { Story, Chat };
    using SecretSortType = CollectionRules::Order;

    struct TextHolder {
        static inline const TextByKey TwoMemorySecretsHeaderText{u"10-3-1Title-text"};
    };
    using MemoryPanel::MemoryPanel;

    TaskOf<bool> Load(int) override;
    Q_INVOKABLE void ShowTab(int category);
    Q_INVOKABLE void ChangeOrder(); // the next one
    Q_INVOKABLE void Tap(int id);

    // Those that she has unwrapped, in the order of the list.
    std::vector<KeepsakePage> Pages() const;

    RowModel *Rows() { return &rows; }
    int OrderNumber() const { return int(order); }
    static QString Title();

signals:
    void listChanged();
    void restarted(); // another list: from its first row on

private:
    std::vector<CollectionRules::Secret> Secrets() const;
    void changeSortSecret(SecretSortType type);
    void Build();
    void GetSecretReward(int id);

    RowModel rows;
    int tab = Story;
    SecretSortType order = SecretSortType::Table;
    bool pagesById = false; // since she unwrapped one in the order of the table
};
} // namespace Drov
